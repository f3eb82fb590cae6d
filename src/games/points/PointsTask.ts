import { integer, numericInteger, type RecordOf, record, recordOrNone, text, textForm } from '../../api/read'

/** What earns beans. */
export const PointsTask = record({
  id: integer,
  /** 1 for an everyday one. */
  type: integer,
  describe: text,
  /** Names where it can be done. */
  option: text,
  attr: recordOrNone(
    record({
      /** How often the task is to be done. */
      num: textForm,
      /** In beans. */
      reward: textForm,
    }),
  ),
  completed_num: numericInteger,
  /** 0 as long as there's something left to do. */
  iscomplete: integer,
})
export type PointsTask = RecordOf<typeof PointsTask>
