import { integer, looseInteger, looseText, type RecordOf, record } from '../api/read'

/** What a trainer may not be used for: 1 or more bars the function, 0 or nothing allows it. */
export const DevicePermission = record({
  id: looseInteger,
  medicine_pcf: integer,
  title: looseText,
  type: integer,
  /** Vibration therapy. */
  rct: integer.or(0),
  inhale: integer.or(0),
  exhale: integer.or(0),
  /** Lung-function test. */
  test: integer.or(0),
  create_time: looseText,
  update_time: looseText,
  delete_time: looseText,
  medicine_test: integer,
  medicine_train: integer,
})
export type DevicePermission = RecordOf<typeof DevicePermission>
