import { integer, type RecordOf, record, text } from '../api/read'

/** What a trainer may not be used for: 1 or more bars the function, 0 or nothing allows it. */
export const DevicePermission = record({
  id: integer,
  medicine_pcf: integer,
  title: text,
  type: integer,
  /** Vibration therapy. */
  rct: integer.or(0),
  inhale: integer.or(0),
  exhale: integer.or(0),
  /** Lung-function test. */
  test: integer.or(0),
  create_time: text,
  update_time: text,
  delete_time: text,
  medicine_test: integer,
  medicine_train: integer,
})
export type DevicePermission = RecordOf<typeof DevicePermission>
