import { Field, type RecordField } from '../../api/read'

/** Another record, where the key holds an object; anything else counts as missing. */
export function recordOrNone<T extends object>(field: RecordField<T>): Field<T> {
  return new Field<T>(
    (value, path) =>
      typeof value === 'object' && !Array.isArray(value) ? field.read(value, path) : undefined,
    field.write,
  )
}
