import type { DoneExercise } from '../../../measure/pages'
import { type ExerciseRating, executionOf } from '../../../measure/training'
import { PageModel } from '../../../navigation/Page'
import { withhold } from '../../../store'
import { mayLeaveExercise } from '../mayLeaveExercise'
import { reportExecution } from '../reportExecution'

/** A page on which the patient says how an exercise was. Who leaves it has done the exercise all the same. */
export abstract class RatingModel<Args extends DoneExercise, Result> extends PageModel<Args, Result> {
  /** What was reported from here waits on the phone. */
  private isWaiting = false

  /** Who has to log in meanwhile goes on after that. */
  override get isBegun() {
    return !this.isWaiting
  }

  override start() {
    // Nobody else sends the exercise as long as it can be rated here.
    this.own(withhold(this.args.id))
  }

  protected async report(rating?: ExerciseRating) {
    const reported = await reportExecution(executionOf(this.args, rating))
    this.isWaiting ||= reported.mayLeave !== undefined
    return reported
  }

  override back() {
    return this.once(async () => {
      if (this.isWaiting) return this.close()
      if (!(await mayLeaveExercise())) return
      const { mayLeave } = await this.report()
      if (mayLeave !== false) this.close()
    })
  }
}
