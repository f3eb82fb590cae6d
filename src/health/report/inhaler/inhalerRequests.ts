import { apiGet } from '../../../api'

/** As the back end numbers what was done with inhalers. */
export const ASSESSMENT = 3
export const TRAINING = 4

/** The inhalations of someone's latest assessment or training. */
export const fetchLatestMedicationBreathDetails = (
  patientId: number,
  type: typeof ASSESSMENT | typeof TRAINING,
  signal: AbortSignal,
) => apiGet('partner/medicine/breath/details-last', { jzrid: patientId, type }, { signal })

/** The inhalations of one training. */
export const fetchMedicineSkillList = (groupKey: string, signal: AbortSignal) =>
  apiGet('partner/medicine/breath/medicine-skill-list', { group_key: groupKey, type: TRAINING }, { signal })
