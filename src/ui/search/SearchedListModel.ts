import { PagedListModel } from '../lists/PagedListModel'
import { searchKinds } from './searchKinds'
import { readSearches, rememberSearch, storeSearches } from './searchWords'

/** A list that can be searched. The phone keeps the earlier searches; `searchKinds` says when they're offered. */
export abstract class SearchedListModel<T> extends PagedListModel<T> {
  /** What stands in the field. */
  text = ''
  /** The earlier searches, the newest first. */
  words: readonly string[]
  /** They take the place of what was found. */
  private wantsWords: boolean
  /** What is looked for; at first everything. */
  protected word = ''
  private readonly key: string
  private readonly offered: (typeof searchKinds)[keyof typeof searchKinds]['words']

  constructor(kind: keyof typeof searchKinds) {
    super()
    const { key, words } = searchKinds[kind]
    this.key = key
    this.offered = words
    this.words = readSearches(key)
    this.wantsWords = words === 'unsearched'
  }

  get showsWords(): boolean {
    // As long as nothing was found, the way on from there is worth more.
    return this.wantsWords && (this.offered !== 'unsearched' || this.viewState === 'idle')
  }

  setText(text: string) {
    this.text = text
    if (this.offered === 'unsearched') this.wantsWords = true
    this.notify()
  }

  /** The field's cross. */
  clear() {
    this.text = ''
    this.wantsWords = this.offered !== 'never'
    this.notify()
  }

  search(word: string) {
    if (word.trim()) this.keep(rememberSearch(this.words, word))
    this.word = word
    this.text = word
    this.wantsWords = false
    return this.initData()
  }

  forgetWords() {
    this.keep([])
    this.notify()
  }

  private keep(words: readonly string[]) {
    this.words = words
    storeSearches(this.key, words)
  }
}
