/**
 * Values that outlive a restart, each under a fixed key. Reads and writes are synchronous.
 * Where the browser refuses storage, values live until the app is closed.
 */
const store = openStore()

function openStore(): Pick<Storage, 'getItem' | 'setItem' | 'removeItem'> {
  try {
    if (globalThis.localStorage) return globalThis.localStorage
  } catch {
    // Reading `localStorage` itself throws when the user blocks site data.
  }
  const values = new Map<string, string>()
  return {
    getItem: (key) => values.get(key) ?? null,
    setItem: (key, value) => void values.set(key, value),
    removeItem: (key) => void values.delete(key),
  }
}

export function readStoredString(key: string): string {
  return store.getItem(key) ?? ''
}

export function writeStoredString(key: string, value: string) {
  store.setItem(key, value)
}

export function readStoredInt(key: string): number {
  const value = Number.parseInt(readStoredString(key), 10)
  return Number.isNaN(value) ? 0 : value
}

export function writeStoredInt(key: string, value: number) {
  store.setItem(key, String(Math.trunc(value)))
}

export function readStoredBool(key: string, fallback = false): boolean {
  const value = store.getItem(key)
  return value === null ? fallback : value === 'true'
}

export function writeStoredBool(key: string, value: boolean) {
  store.setItem(key, String(value))
}

export function readStoredList(key: string): string[] {
  try {
    const value: unknown = JSON.parse(readStoredString(key) || '[]')
    return Array.isArray(value) ? value.filter((item) => typeof item === 'string') : []
  } catch {
    return []
  }
}

export function writeStoredList(key: string, value: readonly string[]) {
  store.setItem(key, JSON.stringify(value))
}

export function removeStoredValue(key: string) {
  store.removeItem(key)
}

/** Reacts when another window of the app has given the key another value. */
export function onStoredElsewhere(key: string, react: () => void) {
  // Who clears the site's data removes all keys at once, which comes without a name.
  window.addEventListener('storage', (event) => (event.key === key || event.key === null) && react())
}
