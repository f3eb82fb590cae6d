import { enTexts } from './en'
import { zhTexts } from './zh'

export type TextKey = keyof typeof zhTexts
export type TextTable = Record<TextKey, string>

let texts: TextTable = zhTexts

/** The text of the key in the phone's language. */
export function lookupText(key: TextKey): string {
  return texts[key]
}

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
