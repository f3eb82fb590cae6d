import { PagedListModel } from '../lists/PagedListModel'
import { readSearches, rememberSearch, storeSearches } from './searchWords'

/** A list that can be searched. Whoever empties the field is offered what they looked for earlier. */
export abstract class SearchedListModel<T> extends PagedListModel<T> {
  /** What stands in the field. */
  text = ''
  /** The earlier searches, the newest first. */
  words: readonly string[]
  /** They take the place of what was found. */
  showsWords = false
  /** What is looked for; at first everything. */
  protected word = ''

  /** The phone keeps the earlier searches under `key`. */
  constructor(private readonly key: string) {
    super()
    this.words = readSearches(key)
  }

  setText(text: string) {
    this.text = text
    this.notify()
  }

  showWords() {
    this.showsWords = true
    this.notify()
  }

  search(word: string) {
    if (word.trim()) this.keep(rememberSearch(this.words, word))
    this.word = word
    this.showsWords = false
    this.setText(word)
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
