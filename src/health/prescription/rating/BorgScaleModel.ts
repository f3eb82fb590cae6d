import { PageModel } from '../../../app/navigation/Page'
import { showToast } from '../../../ui/overlays/toast'
import { mayLeaveExercise } from '../mayLeaveExercise'

export class BorgScaleModel extends PageModel<void, number> {
  score?: number

  choose(score: number) {
    this.score = score
    this.notify()
  }

  submit() {
    if (this.score === undefined) showToast('请完成borg评分')
    else this.close(this.score)
  }

  override async back() {
    if (await mayLeaveExercise()) this.close()
  }
}
