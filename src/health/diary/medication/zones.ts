import { type LucideIcon, ShieldCheck, Siren, TriangleAlert } from 'lucide-react'
import type { ActionPlan, Dose, Medication } from '../actionPlan/actionPlanRecords'

/** How the asthma is: well controlled, getting worse, or an attack. */
export type Zone = 1 | 2 | 3

export interface ZoneInfo {
  zone: Zone
  title: string
  Icon: LucideIcon
  colour: string
  /** What the plan has the patient take then. */
  medications: keyof ActionPlan['drup_plan']
}

export const zones: readonly ZoneInfo[] = [
  {
    zone: 1,
    title: '哮喘控制良好',
    Icon: ShieldCheck,
    colour: '#1e9a63',
    medications: 'controller_medications',
  },
  {
    zone: 2,
    title: '哮喘加重先兆',
    Icon: TriangleAlert,
    colour: '#e0771b',
    medications: 'foreboding_medications',
  },
  {
    zone: 3,
    title: '哮喘急性加重',
    Icon: Siren,
    colour: 'var(--error-red)',
    medications: 'acute_medications',
  },
]

export const BEFORE_EXERCISE = 4

/** What a dose counts as: it belongs to its zone, but what is taken before exercise stands for itself. */
export function treatPlanType(zone: Zone, entry: Pick<Medication, 'exercise_medication'>) {
  return zone === 1 && entry.exercise_medication === '1' ? BEFORE_EXERCISE : zone
}

/** How many doses of a medicine the plan has counted. */
export function timesTaken(
  plan: ActionPlan | undefined,
  { medicationId, treatPlanType: type }: Dose,
): number {
  const counted = zones.flatMap(({ zone, medications }) =>
    plan?.drup_plan[medications].filter(
      (medication) => medication.medication_id === medicationId && treatPlanType(zone, medication) === type,
    ),
  )
  return counted[0]?.times ?? 0
}
