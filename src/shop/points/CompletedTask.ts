import { integer, looseRecord, type RecordOf, record, text, textForm } from '../../api/read'

/** A task that has earned beans. */
export const CompletedTask = record({
  id: integer,
  task: looseRecord(record({ describe: text })),
  /** How often it was done, and how many beans that brought. */
  attr: looseRecord(record({ num: textForm, reward: textForm })),
})
export type CompletedTask = RecordOf<typeof CompletedTask>
