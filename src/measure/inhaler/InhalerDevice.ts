import { looseInteger, looseNumber, type RecordOf, record, textForm } from '../../api/read'

/** An inhaler and how it wants to be inhaled from: flows in L/min, times in seconds. */
export const InhalerDevice = record({
  id: looseInteger.or(0),
  name: textForm.or(''),
  /** What is inhaled with it. */
  medicine: textForm.or(''),
  /** "DPI" for powder, "pMDI" for a spray; others have names of their own. */
  type_title: textForm.or(''),
  target_load_level: textForm.or(''),
  /** What the trainer takes on to feel like this inhaler. */
  target_load: looseInteger.or(3),
  /** The best flow. */
  oif_rate: looseNumber.or(30),
  /** Between these two an inhalation is effective. */
  aeif_min: looseNumber.or(48),
  aeif_max: looseNumber.or(72),
  inspt_min: looseNumber.or(2),
  inspt_max: looseInteger.or(5),
  /** How long the breath is to be held. */
  bht_max: looseNumber.or(5),
})
export type InhalerDevice = RecordOf<typeof InhalerDevice>

/** An inhaler of an assessment. */
export interface AssessedInhaler extends InhalerDevice {
  /** It needs no further inhalation. */
  plan: boolean
  /** What was saved of it so far. */
  list: readonly unknown[]
}

/** Powder is released by the inhalation itself; everything else by a press that must come with it. */
export const needsPress = ({ type_title }: InhalerDevice) => type_title !== 'DPI'

/** Stands for the delay of a press that never came. */
export const NOT_PRESSED = 999
