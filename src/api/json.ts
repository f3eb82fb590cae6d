export type JsonObject = Record<string, unknown>

export function asObject(value: unknown): JsonObject | undefined {
  return typeof value === 'object' && value !== null && !Array.isArray(value)
    ? (value as JsonObject)
    : undefined
}

/** The back end writes nothing in several ways. */
export function isNothing(value: unknown): boolean {
  if (value == null) return true
  if (typeof value === 'string') return ['', '{}', '[]'].includes(value.trim())
  return typeof value === 'object' && Object.keys(value).length === 0
}

/** The objects of a list. Whatever else stands in their place counts as none. */
export function objectsIn(list: unknown): JsonObject[] {
  return Array.isArray(list) ? list.filter(asObject) : []
}

/** The object that a JSON text holds, if it holds one. */
export function parseObject(text: string): JsonObject | undefined {
  try {
    return asObject(JSON.parse(text))
  } catch {
    return undefined
  }
}
