/*
 * Drives overlapping loads by hand: `Word` holds each request open until the test answers it, so
 * answers can come late or out of turn.
 */
import { expect, test } from 'vitest'
import { RecordViewModel } from './RecordViewModel'

/** Answers each load when the test says so. */
class Word extends RecordViewModel<string> {
  readonly asked: { answer: (word: string) => void; signal: AbortSignal }[] = []

  protected loadData(signal: AbortSignal) {
    return new Promise<string>((answer) => this.asked.push({ answer, signal }))
  }
}

test('an older answer neither undoes what the user has changed nor gets lost with what else it would have told', async () => {
  const word = new Word()
  const load = word.load()
  word.take('changed')
  word.asked[0]!.answer('as it was')
  // Lets the first answer through to `loadAgain`, which drops it because a newer load has taken
  // its place.
  await Promise.resolve()
  expect(word).toMatchObject({ record: 'changed', viewState: 'idle' })
  word.asked[1]!.answer('changed and loaded')
  await load
  expect(word.record).toBe('changed and loaded')
  // Nothing is loading any more, so this `take` starts no third request.
  word.take('changed again')
  expect(word.asked).toHaveLength(2)
})

test('what was asked about somebody else ends, and whoever waits for it learns that it did not work', async () => {
  const word = new Word()
  const load = word.refresh()
  word.forget()
  const [{ answer, signal }] = word.asked as [(typeof word.asked)[0]]
  expect(signal.aborted).toBe(true)
  // Comes after `forget` has set the outcome to false, which is what the older load then passes
  // on.
  answer('of somebody else')
  expect(await load).toBe(false)
  expect(word).toMatchObject({ record: undefined, viewState: 'busy' })
})
