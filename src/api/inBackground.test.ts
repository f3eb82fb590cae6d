import { afterEach, expect, test, vi } from 'vitest'
import { inBackground } from './inBackground'
import type { Task } from './textWorker'

const long = 'x'.repeat(200_000)
const work = inBackground('sm4EncryptEcb', (text) => `${text.length} here`)

/** Workers that fail when told to, and otherwise take their time. */
const made: FakeWorker[] = []
let fails = false

class FakeWorker {
  onmessage = (_: { data: string }) => {}
  onerror = (_: Error) => {}

  constructor() {
    made.push(this)
  }

  terminate() {}

  postMessage({ args: [text] }: Task) {
    const answer = () =>
      fails ? this.onerror(new Error('out of memory')) : this.onmessage({ data: `${text} in the worker` })
    setTimeout(answer, 5)
  }
}

afterEach(() => vi.unstubAllGlobals())

test('only long texts go to the worker, one after the other', async () => {
  vi.stubGlobal('Worker', FakeWorker)
  expect(await work('short')).toBe('5 here')
  expect(made).toHaveLength(0)
  const answers = await Promise.all([work(`${long}1`), work(`${long}2`)])
  expect(answers).toEqual([`${long}1 in the worker`, `${long}2 in the worker`])
  expect(made).toHaveLength(1)
})

test('what the worker fails at is done here, and the next text goes to a worker again', async () => {
  vi.stubGlobal('Worker', FakeWorker)
  fails = true
  expect(await Promise.all([work(long), work(long)])).toEqual(['200000 here', '200000 here'])
  fails = false
  expect(await work(long)).toBe(`${long} in the worker`)
})
