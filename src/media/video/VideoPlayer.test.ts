/*
 * Renders to static markup, where no effects run, so the ending of the address alone decides
 * between a video element and the error notice.
 */
import { createElement } from 'react'
import { renderToStaticMarkup } from 'react-dom/server'
import { expect, test } from 'vitest'
import { M3u8VideoView } from './VideoPlayer'

test.each([
  ['https://films.example/7.m3u8', true],
  ['https://films.example/7.mp4', false],
])('within a text, %s is played: %s', (address, isPlayed) => {
  const html = renderToStaticMarkup(createElement(M3u8VideoView, { address }))
  expect(html.includes('<video')).toBe(isPlayed)
  expect(html.includes('视频地址错误')).toBe(!isPlayed)
})
