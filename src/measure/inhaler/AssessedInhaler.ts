import type { InhalerDevice } from './InhalerDevice'

/** An inhaler of an assessment. */
export interface AssessedInhaler extends InhalerDevice {
  /** It needs no further inhalation. */
  plan: boolean
  /** What was saved of it so far. */
  list: readonly unknown[]
}
