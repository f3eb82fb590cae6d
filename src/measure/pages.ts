import { definePage } from '../navigation/Page'
import type { UnsentResult } from '../store'
import type { ReportSource } from './breath'
import type { AssessedInhaler, InhalerDevice } from './inhaler/InhalerDevice'
import type { HeartRateSummary } from './vitals'

export interface TestMenuArgs {
  /** Opened for a match: a finished sequence closes the menu with its grade instead of offering the report. */
  forMatch?: boolean
}

/** Where every test on the trainer starts. For a match it closes with the grade of the exhale test. */
export const RespiratoryTestMenu = definePage<TestMenuArgs | undefined, string>(
  'RespiratoryTestMenu',
  () => import('./test/RespiratoryTestMenu'),
)

/** 1 inhale, 2 exhale. */
export type TestKind = 1 | 2

export interface LungTestArgs {
  firstTestKind: TestKind
  /** Goes on with the other kind once the first one is saved. */
  bothKinds?: boolean
  /** What the page is closed with: a `TestVisit` or a `MeasuredPeakFlow`. */
  answer?: 'visit' | 'peakFlow'
  /**
   * For the plan that asked for the test. It lies on the phone with the finished test. The page closes with true where the
   * plan can be told at once.
   */
  progress?: UnsentResult
  /** Ties the inhale and the exhale test of one report together. */
  groupKey?: string
}

/** How far a visit to the test page came. */
export interface TestVisit {
  /** 1: only the inhale test was saved; 2: only the exhale test; 3: nothing is left to do. */
  isall: 1 | 2 | 3
  /** The saved report; missing when the result waits on the phone. */
  id?: string
  /** The grade of the exhale test. */
  result?: string
  group_key?: string
}

export interface MeasuredPeakFlow {
  readonly litresPerSecond: number
  /** When the test was over: its result may take a while to be saved. */
  readonly time: Date
}

/** Whoever leaves it before a test is complete brings back nothing. */
export const LungTestScreen = definePage<LungTestArgs, TestVisit | MeasuredPeakFlow | true>(
  'LungTestScreen',
  () => import('./test/LungTestScreen'),
)

export const CoughPeakFlowTestScreen = definePage(
  'CoughPeakFlowTestScreen',
  () => import('./test/CoughPeakFlowTestScreen'),
)

/** Before a training on the trainer: what, how hard and how often. For "bird" it leads into the bird game. */
export const TrainingSetupScreen = definePage<{ purpose: 'train' | 'bird' }>(
  'TrainingSetupScreen',
  () => import('./setup/TrainingSetupScreen'),
)

/** 3 inhaling, 4 exhaling: a `TrainModel`. */
export type TrainingDirection = 3 | 4

export interface TrainingArgs {
  trainModel: TrainingDirection
  /** 1 automatic, 2 against a load of the patient's own. */
  trainType: 1 | 2
  /** How difficult an automatic training is, in stars; otherwise the load in cmH2O. */
  level: number
  breathCount: number
  source: ReportSource
  planContentId?: number
}

/** What was done of an exercise that the doctor prescribed. */
export interface DoneExercise {
  /** Names it on the phone, where it waits until its plan has heard of it. */
  id: string
  /** Whoever did it. */
  patientId: number
  /** On the trainer, rather than along a video. */
  deviceTraining: boolean
  planContentId: number
  /** The report of a training; 0 where there is none. */
  breathId: number
  times: number
  totalSeconds: number
  /** What counts of it. */
  effectiveSeconds: number
  /** Nothing without an oximeter. */
  points: Partial<HeartRateSummary>
  targetMinutes: number
  /** The limits of the target heart rate; 0 where there are none. */
  heartRateLow: number
  heartRateHigh: number
}

/**
 * One training. It closes with the points earned, for a plan with the breaths done. A prescribed one that the patient is to
 * rate closes with all that was done.
 */
export const TrainingRunScreen = definePage<TrainingArgs, number | DoneExercise>(
  'TrainingRunScreen',
  () => import('./training/TrainingRunScreen'),
)

/** What a plan prescribes. Without it the patient chooses. */
export interface PrescribedVibration {
  /** 1 automatic, 0 manual. */
  mode: 0 | 1
  level: number
  /** In Hz. */
  frequency: number
  planContentId: number
}

/** Vibration therapy. It closes with true once the patient has ended and saved one, for a plan with what to tell it. */
export const VibrationTherapyScreen = definePage<
  PrescribedVibration | undefined,
  readonly UnsentResult[] | true
>('VibrationTherapyScreen', () => import('./vibration/VibrationTherapyScreen'))

/** Training, games and rankings on one page, with a film that shows how it's done. */
export const TrainingMethodChooserPage = definePage(
  'TrainingMethodChooserPage',
  () => import('./skills/TrainingMethodChooserPage'),
)

/** The skill that suits the patient's test. */
export const RecommendedMethodPage = definePage(
  'RecommendedMethodPage',
  () => import('./skills/RecommendedMethodPage'),
)

/** The two skills with their plans and progress. */
export const SkillTrainingPage = definePage<{ gameRecordId: number }>(
  'SkillTrainingPage',
  () => import('./skills/SkillTrainingPage'),
)

/** The trainings that earned beans, tree by tree. Levels count from 1 to 4. */
export const TreeScoreRecordsPage = definePage<{ selectLevel: number; unLockLevel: number }>(
  'TreeScoreRecordsPage',
  () => import('./trees/TreeScoreRecordsPage'),
)

/** How hard the patient found a training, and whether it suits them. */
export const BorgResultPage = definePage<{ score: number }>(
  'BorgResultPage',
  () => import('./borg/BorgResultPage'),
)

/** The first step of an assessment: which inhalers, up to three, are to be tried. */
export const InhalerDeviceChoiceScreen = definePage(
  'InhalerDeviceChoiceScreen',
  () => import('./inhaler/choice/InhalerDeviceChoiceScreen'),
)

/** The chosen inhalers once more, in the order in which they are assessed. */
export const InhalerChecklistScreen = definePage<{ inhalers: readonly InhalerDevice[] }>(
  'InhalerChecklistScreen',
  () => import('./inhaler/choice/InhalerChecklistScreen'),
)

/** Inhales through one inhaler after another, until the patient has compared them. */
export const InhalerAssessmentScreen = definePage<{ inhalers: readonly InhalerDevice[] }>(
  'InhalerAssessmentScreen',
  () => import('./inhaler/inhalation/InhalerAssessmentScreen'),
)

export interface MeasurementDetailArgs {
  /** The one just inhaled from. */
  inhaler: AssessedInhaler
  groupKey: string
  /** All of the assessment. */
  plan: readonly AssessedInhaler[]
}

/**
 * What was measured with one inhaler, and which inhalation counts. It closes with true for the next inhaler, with the id of
 * one that is to be tried again, or with nothing to try the same one again.
 */
export const InhalerMeasurementDetailScreen = definePage<MeasurementDetailArgs, true | number>(
  'InhalerMeasurementDetailScreen',
  () => import('./inhaler/results/InhalerMeasurementDetailScreen'),
)

/** The inhalers of an assessment side by side. It closes with the id of the one whose details are asked for. */
export const InhalerComparisonScreen = definePage<{ groupKey: string }, number>(
  'InhalerComparisonScreen',
  () => import('./inhaler/results/InhalerComparisonScreen'),
)

/** Three inhalations to practise with one inhaler. */
export const InhalerTrainingScreen = definePage<{ inhaler: InhalerDevice }>(
  'InhalerTrainingScreen',
  () => import('./inhaler/inhalation/InhalerTrainingScreen'),
)
