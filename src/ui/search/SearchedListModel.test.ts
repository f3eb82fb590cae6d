/*
 * Tries out searching through `Fruits`, a list whose pages hold just the word they were loaded
 * with. So `items` tells which search filled the list, and `asked` which words were requested, in
 * order. The stored words outlive a model and belong to the user id of the moment, which is why
 * the first test switches that id.
 */
import { expect, test } from 'vitest'
import { saveUserId } from '../../api/identity'
import { UserError } from '../../platform/UserError'
import { SearchedListModel } from './SearchedListModel'

class Fruits extends SearchedListModel<string> {
  readonly asked: string[] = []

  protected async loadPage(_page: number, word: string) {
    this.asked.push(word)
    if (word === 'lost') throw new UserError()
    return { items: [word], complete: false }
  }
}

test('searches are kept for their user, the newest first, each once and ten at most', () => {
  saveUserId(1)
  const fruits = new Fruits('tribes')
  // Needs no await, as `search` stores the word before it waits for anything. Blank text is
  // searched for but not kept, and ` pear` with its space differs from `pear`.
  for (const word of ['apple', 'pear', 'apple', '  ', ' pear']) fruits.search(word)
  expect(fruits.words).toEqual([' pear', 'apple', 'pear'])
  for (let at = 0; at < 8; at++) fruits.search(`plum ${at}`)
  expect(fruits.words).toHaveLength(10)
  // Eight plums, ` pear` and `apple` make ten, so `pear` has dropped out.
  expect(fruits.words.at(-1)).toBe('apple')
  expect(fruits.asked.slice(0, 4)).toEqual(['apple', 'pear', 'apple', '  '])

  expect(new Fruits('tribes').words).toEqual(fruits.words)
  expect(new Fruits('healthAdvice').words).toEqual([])
  saveUserId(2)
  expect(new Fruits('tribes').words).toEqual([])
  // `forgetWords` writes for the current user, so that has to be user 1 again.
  saveUserId(1)
  fruits.forgetWords()
  expect(new Fruits('tribes').words).toEqual([])
})

test.each([
  // At first, once something is found, while the user types, after the cross.
  ['healthAdvice', [false, false, false, true]],
  ['tribes', [true, false, true, true]],
  ['tribeContents', [false, false, false, false]],
] as const)('the earlier searches of %s show at the right moments', async (kind, expected) => {
  const fruits = new Fruits(kind)
  // Finds one item for the empty word; without any item `tribes` would not offer its earlier
  // searches yet.
  await fruits.initData()
  const seen = [fruits.showsWords]
  await fruits.search('cherry')
  seen.push(fruits.showsWords)
  fruits.setText('che')
  seen.push(fruits.showsWords)
  fruits.clear()
  seen.push(fruits.showsWords)
  expect(seen).toEqual(expected)
  expect(fruits).toMatchObject({ text: '', asked: ['', 'cherry'] })
})

test('a search that fails leaves what was found, and says so; where nothing was shown it can be tried again', async () => {
  const fruits = new Fruits('tribeContents')
  await fruits.search('lost')
  expect(fruits).toMatchObject({ viewState: 'error', items: [], showsEarlier: false })

  await fruits.search('pear')
  const failing = fruits.search('lost')
  expect(fruits.viewState).toBe('busy')
  await failing
  expect(fruits).toMatchObject({ text: 'lost', showsEarlier: true, items: ['pear'] })
  // The next page belongs to `pear`, the last word answered, while `refresh` tries the wanted
  // `lost` again.
  await fruits.loadMore()
  await fruits.refresh()
  expect(fruits.asked.slice(1)).toEqual(['pear', 'lost', 'pear', 'lost'])
})

test('an emptied field leaves what was found, which goes on until it is loaded anew', async () => {
  const fruits = new Fruits('tribeContents')
  await fruits.search('pear')
  fruits.clear()
  await fruits.loadMore()
  expect(fruits.items).toEqual(['pear', 'pear'])
  await fruits.refresh()
  expect(fruits.items).toEqual([''])
})
