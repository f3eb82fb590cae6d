import { PagedListModel } from '../lists/PagedListModel'
import { searchKinds } from './searchKinds'
import { readSearches, rememberSearch, storeSearches } from './searchWords'

/** A list that can be searched. The phone keeps the earlier searches; `searchKinds` says when they're offered. */
export abstract class SearchedListModel<T> extends PagedListModel<T> {
  /** What stands in the field. */
  text = ''
  /** The earlier searches, the newest first. */
  words: readonly string[]
  /** What couldn't be looked for. The search before that still shows what it has found. */
  failedWord?: string
  /** They take the place of what was found. */
  private wantsWords: boolean
  /** What the next load of the first page looks for; at first everything. */
  private wanted = ''
  /** What is looked for. */
  protected word = ''
  /** What the items were found by, even while others are looked for. */
  private foundBy = ''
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
    const hasFound = this.items.length > 0 && this.viewState !== 'busy'
    return this.wantsWords && (this.offered !== 'unsearched' || hasFound)
  }

  setText(text: string) {
    this.text = text
    if (this.offered === 'unsearched') this.wantsWords = true
    this.notify()
  }

  /** The field's cross. The items stay, and go on, until they're loaded anew: that brings everything. */
  clear() {
    this.text = ''
    this.wanted = ''
    this.failedWord = undefined
    this.wantsWords = this.offered !== 'never'
    this.notify()
  }

  async search(word: string) {
    const showsItems = !this.showsWords && this.items.length > 0
    if (word.trim()) this.keep(rememberSearch(this.words, word))
    this.wanted = word
    this.text = word
    this.failedWord = undefined
    this.wantsWords = false
    if (!showsItems) return this.initData()
    this.setBusy()
    const isFound = await this.refresh()
    // The user may have cleared it meanwhile.
    if (isFound || this.wanted !== word) return
    this.failedWord = word
    this.wanted = this.foundBy
    this.notify()
  }

  /** After a search that fails, the list goes on with what the one before has found. */
  override async refresh(pages?: number) {
    this.word = this.wanted
    const isLoaded = await super.refresh(pages)
    // Otherwise another search is under way already.
    if (this.viewState !== 'busy') {
      if (isLoaded) this.foundBy = this.word
      else if (this.items.length > 0) this.word = this.foundBy
    }
    return isLoaded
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
