import { looseInteger, type RecordOf, record, textForm } from '../../api/read'
import type { PatientProfile } from '../../session/PatientProfile'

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
