import { asObject } from '../../api'
import { Field, integer, numericInteger, type RecordOf, record, text, textForm } from '../../api/read'

const PointsTaskAttr = record({
  /** How often the task is to be done. */
  num: textForm,
  /** In beans. */
  reward: textForm,
})

/** What earns beans. */
export const PointsTask = record({
  id: integer,
  /** 1 for an everyday one. */
  type: integer,
  describe: text,
  /** Names where it can be done. */
  option: text,
  /** Anything but an object counts as missing. */
  attr: new Field((value, path) => asObject(value) && PointsTaskAttr.read(value, path)),
  completed_num: numericInteger,
  /** 0 as long as there's something left to do. */
  iscomplete: integer,
})
export type PointsTask = RecordOf<typeof PointsTask>
