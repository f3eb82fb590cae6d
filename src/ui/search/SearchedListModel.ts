import { PagedListModel } from '../lists/PagedListModel'
import { type SearchKind, searchKinds } from './searchKinds'
import { readSearches, rememberSearch, storeSearches } from './searchWords'

/** A list that can be searched. The phone keeps the earlier searches; `searchKinds` says when they're offered. */
export abstract class SearchedListModel<T> extends PagedListModel<T> {
  /** What stands in the field. */
  text = ''
  /** The earlier searches, the newest first. */
  words: readonly string[]
  private readonly searchKind: SearchKind
  /** They take the place of what was found. */
  private wantsWords: boolean

  constructor(kind: keyof typeof searchKinds) {
    super()
    this.searchKind = searchKinds[kind]
    this.words = readSearches(this.searchKind.key)
    this.wantsWords = this.searchKind.words === 'unsearched'
  }

  get showsWords(): boolean {
    // As long as nothing was found, the way on from there is worth more.
    const hasFound = this.items.length > 0 && this.viewState !== 'busy'
    return this.wantsWords && (this.searchKind.words !== 'unsearched' || hasFound)
  }

  /** The last search couldn't be made: what shows was found by the one before. */
  get showsEarlier(): boolean {
    return this.viewState === 'error' && this.items.length > 0 && this.wanted !== this.answered
  }

  setText(text: string) {
    this.text = text
    if (this.searchKind.words === 'unsearched') this.wantsWords = true
    this.notify()
  }

  /** The field's cross. The items stay, and go on, until they're loaded anew: that brings everything. */
  clear() {
    this.text = ''
    this.wanted = ''
    this.wantsWords = this.searchKind.words !== 'never'
    this.notify()
  }

  async search(word: string) {
    const showsItems = !this.showsWords && this.items.length > 0
    if (word.trim()) this.keep(rememberSearch(this.words, word))
    this.text = word
    this.wanted = word
    this.wantsWords = false
    if (!showsItems) return this.initData()
    this.setBusy()
    await this.refresh()
  }

  forgetWords() {
    this.keep([])
    this.notify()
  }

  private keep(words: readonly string[]) {
    this.words = words
    storeSearches(this.searchKind.key, words)
  }
}
