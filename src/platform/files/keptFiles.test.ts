import { createHash } from 'node:crypto'
import { expect, test, vi } from 'vitest'
import '../testCaches'
import { keptFiles } from './keptFiles'

const manuals = keptFiles('manuals')
const answering = (text: string, status?: number) => async () => new Response(text, { status })
const content = async (address: string) => (await manuals.find(address))?.text()

/** Sends something of the file, and then nothing more. */
const broken = async () =>
  new Response(
    new ReadableStream({
      start: (file) => file.enqueue(new TextEncoder().encode('half')),
      pull: (file) => file.error(new TypeError('network error')),
    }),
  )

test('a file is kept with its type and the time it came', async () => {
  vi.useFakeTimers({ now: new Date('2026-03-01T08:00:00Z') })
  const request = async () => new Response('whole', { headers: { 'content-type': 'application/pdf' } })
  expect(await (await manuals.fetch('/a', request)).text()).toBe('whole')
  vi.useRealTimers()
  const { type, lastModified } = (await manuals.find('/a'))!
  expect([await content('/a'), type, new Date(lastModified).toISOString()]).toEqual([
    'whole',
    'application/pdf',
    '2026-03-01T08:00:00.000Z',
  ])
})

test.each([
  ['breaks off', broken, {}],
  ['is an error page', answering('whole', 404), {}],
  ['is only a part', answering('whole', 206), {}],
  ['has another size', answering('whole'), { size: 6 }],
  ['is damaged', answering('whole'), { md5: createHash('md5').update('hole').digest('hex') }],
])('a file that %s is not kept, and the one before it stays', async (_, request, expected) => {
  await expect(manuals.fetch('/new', request, expected)).rejects.toThrow()
  expect(await content('/new')).toBeUndefined()

  const md5 = createHash('md5').update('old').digest('hex').toUpperCase()
  await manuals.fetch('/old', answering('old'), { size: 3, md5 })
  await expect(manuals.fetch('/old', request, expected)).rejects.toThrow()
  expect(await content('/old')).toBe('old')
})

test('a download that stands still is ended', async () => {
  vi.useFakeTimers()
  const hanging = (signal: AbortSignal) =>
    new Promise<Response>((_, fail) => signal.addEventListener('abort', () => fail(signal.reason)))
  const fetched = expect(manuals.fetch('/a', hanging)).rejects.toThrow()
  await vi.advanceTimersByTimeAsync(15_000)
  vi.useRealTimers()
  await fetched
})

test('whoever asks for a file on its way gets that one and hears of its progress', async () => {
  const progress = [vi.fn(), vi.fn()]
  const request = vi.fn(async () => new Response('whole', { headers: { 'content-length': '5' } }))
  const files = await Promise.all(progress.map((onProgress) => manuals.fetch('/a', request, { onProgress })))
  expect(await Promise.all(files.map((file) => file.text()))).toEqual(['whole', 'whole'])
  for (const heard of progress) expect(heard).toHaveBeenCalledExactlyOnceWith({ received: 5, total: 5 })
  expect(request).toHaveBeenCalledTimes(1)
  await manuals.fetch('/a', request)
  expect(request).toHaveBeenCalledTimes(2)
})

test('a shelf is emptied without touching another', async () => {
  const videos = keptFiles('videos')
  for (const shelf of [manuals, videos]) await shelf.fetch('/a', answering('whole'))
  await videos.empty()
  expect(await videos.find('/a')).toBeUndefined()
  expect(await content('/a')).toBe('whole')
})

test('a phone that keeps nothing more still gets its file', async () => {
  vi.spyOn(caches, 'open').mockRejectedValue(new DOMException('full', 'QuotaExceededError'))
  expect(await (await manuals.fetch('/a', answering('whole'))).text()).toBe('whole')
  vi.restoreAllMocks()
  expect(await content('/a')).toBeUndefined()
})
