/**
 * `startTraining` runs a whole training on its page. A game has pages of its own: it listens to a `TrainingRun`, and a
 * `TrainingReport` sees to the back end.
 */
export { BreathNotices } from './BreathNotices'
export { type ExerciseRating, executionOf } from './doneExercise'
export { startTraining } from './startTraining'
export { TrainingReport } from './TrainingReport'
export { TrainingRun } from './TrainingRun'
export { readTrainingOutcome, type TrainingOutcome } from './trainingOutcome'
