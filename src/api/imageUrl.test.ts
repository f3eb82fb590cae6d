import { expect, test } from 'vitest'
import { config } from '../platform/config'
import { fullImageUrl } from './imageUrl'

test.each([
  [undefined, 'images/headers/default_head_image.png', 'images/headers/default_head_image.png'],
  ['   ', 'images/headers/default_head_image.png', 'images/headers/default_head_image.png'],
  ['images/a.png', 'images/a.png', 'images/a_x.png'],
  ['a.png.png', 'a.png.png', 'a_x.png'],
  ['a.jpeg', 'a.jpeg', 'a.jpeg_x'],
  ['a.PNG', 'a.PNG', 'a.PNG_x'],
])('%j lies on the image host', (picture, path, smallPath) => {
  expect(fullImageUrl(picture)).toBe(config.imageHost + path)
  expect(fullImageUrl(picture, { small: true })).toBe(config.imageHost + smallPath)
})

test('a full address stays on its host', () => {
  expect(fullImageUrl('https://cdn.example/a.jpg')).toBe('https://cdn.example/a.jpg')
  expect(fullImageUrl('https://cdn.example/a.jpg', { small: true })).toBe('https://cdn.example/a_x.jpg')
})
