import { beforeEach, expect, test, vi } from 'vitest'
import '../../platform/testCaches'
import { fetchManual } from './fetchManual'

const DAY = 86_400_000
let answer: Response | undefined

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('fetch', async () => answer ?? Promise.reject(new TypeError('Failed to fetch')))
  return () => vi.useRealTimers()
})

const pdf = (text: string) => new Response(text, { headers: { 'content-type': 'application/pdf' } })
const manual = async (next?: Response) => {
  answer = next
  return (await fetchManual(() => {})).text()
}

test('the manual is fetched anew after ten days, and the old one serves where that fails', async () => {
  expect(await manual(pdf('first'))).toBe('first')
  vi.setSystemTime(Date.now() + 9.9 * DAY)
  expect(await manual(pdf('second'))).toBe('first')
  vi.setSystemTime(Date.now() + 0.2 * DAY)
  expect(await manual()).toBe('first')
  const loginPage = new Response('<p>Welcome to our network', { headers: { 'content-type': 'text/html' } })
  expect(await manual(loginPage)).toBe('first')
  expect(await manual(pdf('second'))).toBe('second')
  expect(await manual()).toBe('second')
})

test('a phone without a manual and without a network says so', async () => {
  await expect(manual()).rejects.toThrow('网络请求错误')
})
