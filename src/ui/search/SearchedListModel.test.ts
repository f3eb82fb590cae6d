import { expect, test } from 'vitest'
import { SearchedListModel } from './SearchedListModel'

class Fruits extends SearchedListModel<string> {
  readonly asked: string[] = []

  protected async loadPage() {
    this.asked.push(this.word)
    return [this.word]
  }
}

test('searches are kept, the newest first, each once and ten at most', () => {
  const fruits = new Fruits('fruits')
  for (const word of ['apple', 'pear', 'apple', '  ', ' pear']) fruits.search(word)
  expect(fruits.words).toEqual([' pear', 'apple', 'pear'])
  for (let at = 0; at < 8; at++) fruits.search(`plum ${at}`)
  expect(fruits.words).toHaveLength(10)
  expect(fruits.words.at(-1)).toBe('apple')
  expect(fruits.asked.slice(0, 4)).toEqual(['apple', 'pear', 'apple', '  '])

  expect(new Fruits('fruits').words).toEqual(fruits.words)
  expect(new Fruits('nuts').words).toEqual([])
  fruits.forgetWords()
  expect(new Fruits('fruits').words).toEqual([])
})

test('who empties the field is offered the earlier searches until the next one', () => {
  const fruits = new Fruits('berries')
  fruits.search('cherry')
  fruits.showWords()
  fruits.setText('che')
  expect(fruits).toMatchObject({ showsWords: true, asked: ['cherry'] })
  fruits.search(fruits.words[0]!)
  expect(fruits).toMatchObject({ showsWords: false, text: 'cherry', asked: ['cherry', 'cherry'] })
})
