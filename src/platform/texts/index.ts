/**
 * A text that exists in both languages stands in these tables and is looked up. Any other, as most of them, stands in the file
 * that shows it, even where a table has the same words. The keys are mostly the Chinese text in pinyin.
 */
import { enTexts } from './en'
import { zhTexts } from './zh'

export type TextKey = keyof typeof zhTexts
export type TextTable = Record<TextKey, string>

let texts: TextTable = zhTexts

/** The text of the key in the phone's language. */
export function lookupText(key: TextKey): string {
  return texts[key]
}

/** For what differs by more than its text, such as the order of a date. */
export function isChineseLocale(): boolean {
  return texts === zhTexts
}

/** Takes the texts of the first preferred language that has some, else the English ones. */
export function chooseTexts(languages: readonly string[] = navigator.languages) {
  const language = languages.map(languageOf).find((code) => code === 'zh' || code === 'en')
  texts = language === 'zh' ? zhTexts : enTexts
}

function languageOf(tag: string): string {
  return tag.split(/[-_]/)[0].toLowerCase()
}
