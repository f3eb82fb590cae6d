import { readUserId } from '../../api/identity'
import { asObject } from '../../api/json'
import { readOwnedString, writeOwnedString } from '../../platform/stored'

const KEPT = 10

/** The earlier searches, the newest first, after another one. */
export const rememberSearch = (words: readonly string[], word: string): readonly string[] =>
  [word, ...words.filter((earlier) => earlier !== word)].slice(0, KEPT)

/** What the phone keeps of the user's earlier searches. A text that can't be read is as good as none. */
export function readSearches(key: string): readonly string[] {
  try {
    const data = asObject(JSON.parse(readOwnedString(key, readUserId()) || '{}'))?.data
    if (!Array.isArray(data)) return []
    return data.map((entry) => String(asObject(entry)?.content ?? '')).filter(Boolean)
  } catch {
    return []
  }
}

export function storeSearches(key: string, words: readonly string[]) {
  const data = words.map((content) => ({ content }))
  writeOwnedString(key, data.length ? JSON.stringify({ data }) : '', readUserId())
}
