import type { DoneExercise } from '../../../measure/pages'
import { showToast } from '../../../ui/overlays/toast'
import { RatingModel } from './RatingModel'

export class BorgScaleModel extends RatingModel<DoneExercise, number> {
  score?: number

  choose(score: number) {
    this.score = score
    this.notify()
  }

  submit() {
    if (this.score === undefined) showToast('请完成borg评分')
    else this.close(this.score)
  }
}
