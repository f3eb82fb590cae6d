import { asObject, type JsonObject } from '../../api'
import { toInteger, toText } from '../../api/read'

/** The parameters of a task that stay: the choice made in one can hide others. */
export function hideByRadioChoice(config: JsonObject, task: JsonObject): JsonObject {
  const staying = new Map(Object.entries(config))
  for (const key of Object.keys(config)) {
    const choice = asObject(staying.get(key))
    if (toInteger(choice?.radio) !== 1) continue
    const chosen = `${choice?.id}_${task[key] ?? null}`
    for (const [other, entry] of staying) if (asObject(entry)?.hide === chosen) staying.delete(other)
  }
  return Object.fromEntries(staying)
}

/** A parameter as a task's card says it, unless it has no value. */
export function taskParameterText(entry: JsonObject, value: unknown): string | undefined {
  if (value === undefined || value === null || value === '') return undefined
  const { name, unit, values, selects } = entry
  const text = toText(value)
  const isFree = !Array.isArray(values) || values.length === 0
  return `${name ?? ''}:${isFree ? text + toText(unit ?? '') : (selectedText(values, selects, value) ?? text)}`
}

function selectedText(values: readonly unknown[], texts: unknown, value: unknown): string | undefined {
  const chosen = toInteger(value)
  const at = chosen === undefined ? -1 : values.map(toInteger).indexOf(chosen)
  const text = Array.isArray(texts) ? texts[at] : undefined
  return text === undefined || text === null ? undefined : toText(text)
}
