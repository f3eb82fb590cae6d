import { BorgResultPage, type DoneExercise } from '../../../measure/pages'
import { executionOf } from '../../../measure/training'
import { openPage } from '../../../navigation/navigator'
import { keepOnPhone } from '../../../store'
import { BorgScalePage, SymptomAssessmentPage, TrainingCompletePage } from '../pages'

/**
 * What follows a prescribed exercise: the patient says how tiring it was and what hurt, which goes to the back end with all
 * that was done, and sees the result. It settles when they are done or have given up. The phone has the exercise from the
 * start, so that it counts even if the app is closed meanwhile.
 */
export async function rateExercise(exercise: DoneExercise): Promise<void> {
  await keepOnPhone(executionOf(exercise))
  const borgScore = await openPage(BorgScalePage, exercise)
  if (borgScore === undefined) return
  const rated = { ...exercise, borgScore }
  if (!(await openPage(SymptomAssessmentPage, rated))) return
  if (exercise.deviceTraining) await openPage(BorgResultPage, { score: borgScore })
  else await openPage(TrainingCompletePage, rated)
}
