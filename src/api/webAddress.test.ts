import { expect, test, vi } from 'vitest'
import { beginSession } from './identity'
import { addUrlParams, frameAddress } from './webAddress'

vi.stubGlobal('location', new URL('http://localhost:5173/'))
vi.mock(import('../platform/config'), async (original) => {
  const { config } = await original()
  return { config: { ...config, apiHost: 'https://api.example/v1/', webHost: '/h5/' } }
})

test.each([
  ['https://api.example/v1/order', true],
  ['/h5/article?id=3', true],
  ['https://api.example.evil.example/', false],
  ['https://api.example@evil.example/', false],
  ['https://evil.example/?https://api.example/', false],
  ['http://api.example/v1/order', false],
  ['/img/images/upload/1.html', false],
])('%s gets the token: %s', (address, expected) => {
  beginSession('Bearer secret')
  const url = new URL(addUrlParams(address), location.href)
  expect(url.searchParams.get('token')).toBe(expected ? 'secret' : null)
  expect(url.searchParams.get('App-Channel')).toBe('qzvn')
})

test('nobody logged in, no token', () => {
  beginSession('')
  expect(addUrlParams('/h5/article')).toMatch(/^\/h5\/article\?Build-Number=/)
})

test.each([
  ['/h5/commands', 'http://localhost:5173/h5/commands'],
  ['http://news.example/1', 'https://news.example/1'],
  ['/h5/../img/images/upload/1.svg', undefined],
  ['/h5/..%2fimg/images/upload/1.svg', undefined],
  ['javascript:alert(1)', undefined],
  ['data:text/html,hello', undefined],
  ['', undefined],
])('a frame asked for %j loads %j', (asked, loaded) => {
  expect(frameAddress(asked)?.href).toBe(loaded)
})
