import { Field, looseInteger, type RecordField, type RecordOf, record, textForm } from '../../api/read'
import type { PatientProfile } from '../../session/PatientProfile'

/** Another record, where the key holds an object; anything else counts as missing. */
export function recordOrNone<T extends object>(field: RecordField<T>): Field<T> {
  return new Field<T>(
    (value, path) =>
      typeof value === 'object' && !Array.isArray(value) ? field.read(value, path) : undefined,
    field.write,
  )
}

/** Whom a report speaks of, as the back end kept them with it. */
export const ReportPerson = record({
  name: textForm,
  /** 1 is male. */
  sex: looseInteger,
  /** In cm. */
  height: textForm,
  age: textForm,
  /** In kg. */
  weight: textForm,
})

export type ReportPerson = RecordOf<typeof ReportPerson>

/** The same of the person as they are now, for a record that says nothing of them. */
export const asReported = ({ name, sex, age, height, weight }: Partial<PatientProfile> = {}): ReportPerson =>
  ReportPerson.fromJson({ name: name || null, sex, age, height: height || null, weight: weight || null })
