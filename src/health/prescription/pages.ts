import type { DoneExercise } from '../../measure/pages'
import { definePage } from '../../navigation/Page'

/** What the doctor prescribed for today. "drugPlan" shows the week alone, without its tasks. */
export const PrescriptionPage = definePage<{ kind: 'tasks' | 'drugPlan' }>(
  'PrescriptionPage',
  () => import('./PrescriptionPage'),
)

/** A prescription for training with the trainer, and how much of it is done. */
export const RehabManagementPage = definePage<{ prescriptionId: number }>(
  'RehabManagementPage',
  () => import('./RehabManagementPage'),
)

export interface VideoExercise {
  planContentId: number
  name: string
  /** Of the chosen video. */
  address: string
  targetMinutes: number
  /** The back end takes it for a training with the trainer, and so many times for done. */
  trainingTimes?: number
}

/** An exercise along a video, with the pulse watched. It closes with what was done. */
export const VideoTaskPage = definePage<VideoExercise, DoneExercise>(
  'VideoTaskPage',
  () => import('./exercise/VideoTaskPage'),
)

/** How tiring an exercise was. It closes with the score, from 0 to 10. */
export const BorgScalePage = definePage<DoneExercise, number>(
  'BorgScalePage',
  () => import('./rating/BorgScalePage'),
)

export interface RatedExercise extends DoneExercise {
  borgScore: number
}

/** What hurt during an exercise. It uploads all that is known of it, and closes with true once that's done. */
export const SymptomAssessmentPage = definePage<RatedExercise, true>(
  'SymptomAssessmentPage',
  () => import('./rating/SymptomAssessmentPage'),
)

/** What was reached with an exercise along a video. */
export const TrainingCompletePage = definePage<RatedExercise>(
  'TrainingCompletePage',
  () => import('./rating/TrainingCompletePage'),
)

/** Films that show how to train. The phone keeps those that were downloaded. */
export const TutorialVideosPage = definePage('TutorialVideosPage', () => import('./TutorialVideosPage'))
