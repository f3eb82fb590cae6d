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

/**
 * Takes the texts of the first preferred language that has some, else the English ones. Called once, before
 * the first page is drawn; the English table is fetched only when it's needed.
 */
export async function loadTexts(languages: readonly string[] = navigator.languages): Promise<void> {
  const language = languages.map(languageOf).find((code) => code === 'zh' || code === 'en')
  texts = language === 'zh' ? zhTexts : (await import('./en')).enTexts
}

function languageOf(tag: string): string {
  return tag.split(/[-_]/)[0].toLowerCase()
}
