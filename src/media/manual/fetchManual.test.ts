/*
 * Runs `fetchManual` against a stubbed network and a clock that the tests move. `manual` sets what
 * the network answers next and returns the text that the caller gets, be it new or kept.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import '../../platform/testCaches'
import { fetchManual } from './fetchManual'

const DAY = 86_400_000
/**
 * Undefined stands for no network: `fetch` then rejects.
 */
let answer: Response | undefined

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('fetch', async () => answer ?? Promise.reject(new TypeError('Failed to fetch')))
  return () => vi.useRealTimers()
})

/**
 * Has both marks that `checkPdf` looks for.
 */
const pdf = (text: string) => `%PDF-1.7 ${text} %%EOF`
const manual = async (next?: string) => {
  answer = next === undefined ? undefined : new Response(next)
  return (await fetchManual(() => {})).text()
}

test('the manual is fetched anew after ten days, and the old one serves where that fails', async () => {
  expect(await manual(pdf('first'))).toBe(pdf('first'))
  vi.setSystemTime(Date.now() + 9.9 * DAY)
  expect(await manual(pdf('second'))).toBe(pdf('first'))
  // Now 10.1 days old, so the network is asked again.
  vi.setSystemTime(Date.now() + 0.2 * DAY)
  const loginPage = '<p>Welcome to our network'
  // `%PDF-1.7 sec`: the beginning is right, but the end mark is missing.
  const half = pdf('second').slice(0, 12)
  for (const failure of [undefined, loginPage, half]) expect(await manual(failure)).toBe(pdf('first'))
  expect(await manual(pdf('second'))).toBe(pdf('second'))
  expect(await manual()).toBe(pdf('second'))
})

test('a phone without a manual and without a network says so', async () => {
  await expect(manual()).rejects.toThrow('网络请求错误')
})

// The first 0 comes before the request. Of 150 bytes, 100 are 67 percent; 200 are more than the
// told size, which counts as unknown.
test.each([
  ['200', [0, 50, 100]],
  ['150', [0, 67, 0]],
  [undefined, [0, 0, 0]],
])('of a manual whose size is told as %s, %j percent are there', async (size, expected) => {
  // Two parts of 100 bytes, handed out one per pull, so progress is heard after either.
  const parts = [pdf('').padStart(100, ' '), pdf('').padStart(100, ' ')]
  const body = new ReadableStream({
    pull(file) {
      const part = parts.shift()
      part ? file.enqueue(new TextEncoder().encode(part)) : file.close()
    },
  })
  answer = new Response(body, { headers: size ? { 'content-length': size } : {} })
  const heard = vi.fn()
  await fetchManual(heard)
  expect(heard.mock.calls.flat()).toEqual(expected)
})
