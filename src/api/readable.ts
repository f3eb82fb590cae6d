import { log } from '../platform/log'
import { Field, list } from './read'

const leftOut = new WeakMap<readonly unknown[], number>()

/** How many elements the back end has sent for what `readable` found among them. */
export const countSent = (found: readonly unknown[]) => found.length + (leftOut.get(found) ?? 0)

/**
 * What can be read of several elements, so that one doesn't cost the user the others. Where none can be, that's a
 * failure: it must never look like an empty list.
 */
export function readable<E, T>(elements: readonly E[], read: (element: E) => T): T[] {
  let failure: unknown
  const found = elements.flatMap((element) => {
    try {
      return [read(element)]
    } catch (error) {
      log('record left out', error)
      failure = error
      return []
    }
  })
  if (failure && !found.length) throw failure
  leftOut.set(found, elements.length - found.length)
  return found
}

/** A list of a record, as far as it can be read. */
export function readableList<T>(item: Field<T>): Field<T[]> {
  const all = list(item)
  return new Field<T[]>(
    (value, path) =>
      Array.isArray(value)
        ? readable(value, (element) => all.read([element], path)![0]!)
        : all.read(value, path),
    all.write,
  )
}
