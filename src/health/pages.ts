import { definePage, type PageDefinition } from '../app/navigation/Page'
import type { PersonRecord } from '../user/persons/personMeasured'

/** The latest reports of the person measured; the home shell has them in a tab of its own. */
export const MyReportsPage = definePage('MyReportsPage', () => import('./report/MyReportsPage'))

/** The lung-function test whose two halves share this group key. */
export const TestReportPage = definePage<{ groupKey: string }>(
  'TestReportPage',
  () => import('./report/TestReportPage'),
)

/** One cough test; without an id the latest of the person measured. */
export const CoughPeakFlowReportPage = definePage<{ recordId?: number }>(
  'CoughPeakFlowReportPage',
  () => import('./report/CoughReportPage'),
)

export interface BreathReportArgs {
  recordId: number
  /** The one measured; without it the current person. */
  person?: PersonRecord
  /** What the opener takes it for, until it's loaded: a `TrainModel`. */
  trainModel: number
  /** Offers the report to the opener, which gets its id. */
  chooseMode?: boolean
}

/** A test or training, breath by breath. */
export const BreathReportPage = definePage<BreathReportArgs, number>(
  'BreathReportPage',
  () => import('./report/BreathReportPage'),
)

export interface VibrationReportArgs {
  recordId: number
  /** The one treated; without it the current person. */
  person?: PersonRecord
}

export const VibrationReportPage = definePage<VibrationReportArgs>(
  'VibrationReportPage',
  () => import('./report/VibrationReportPage'),
)

export interface AssessmentReportArgs {
  groupKey: string
  /** Asking for it ends the assessment: where that fails, the phone goes on with it later. */
  endsAssessment?: boolean
}

/** What became of an assessment of inhalers, with advice for each. */
export const InhalerAssessmentReportScreen = definePage<AssessmentReportArgs>(
  'InhalerAssessmentReportScreen',
  () => import('./report/InhalerAssessmentReportPage'),
)

/** The inhalations of one training with an inhaler. */
export const InhalerTrainingResultScreen = definePage<{ groupKey: string }>(
  'InhalerTrainingResultScreen',
  () => import('./report/InhalerTrainingResultPage'),
)

/** 0 controllers, 1 relievers, 2 others. */
export type MedicineClass = 0 | 1 | 2

/** Inhaled medicines by class, and by name. */
export const MedicationIntroPage = definePage<{ initialTab: MedicineClass }>(
  'MedicationIntroPage',
  () => import('./medication/MedicationIntroPage'),
)

/** All persons and how many reports they have. In choose mode it closes with the id of the chosen test. */
export const PatientReportHistoryPage = definePage<{ chooseMode?: boolean } | undefined, number>(
  'PatientReportHistoryPage',
  () => import('./history/PatientReportHistoryPage'),
)

export type ReportListKind = 'tests' | 'trainings'

export interface ContactReportListArgs {
  kind: ReportListKind
  person: PersonRecord
  /** Closes the page with the id of the report that is chosen. */
  chooseMode?: boolean
}

/** One person's reports, day by day. Not built yet. */
export const ContactReportListPage: PageDefinition<ContactReportListArgs, number> | undefined = undefined
