import { onVisibilityChange } from '../../platform/visibility'
import { BaseModel } from '../../ui/BaseModel'
import { showAppDialog } from '../../ui/overlays/appDialog'
import type { Overlay } from '../../ui/overlays/overlay'
import { showToast } from '../../ui/overlays/toast'
import type { TrainingRun } from './TrainingRun'

/** Tells the patient about breaths that don't count, and how to go on. */
export class BreathNotices extends BaseModel {
  readonly breathing: string
  private refusal?: Overlay

  constructor(isInhaled: boolean) {
    super()
    this.breathing = isInhaled ? '吸气' : '呼气'
  }

  /** No human can breathe like that. */
  refused() {
    if (this.refusal?.isOpen) return
    this.refusal = showAppDialog({
      message: `训练异常！请勿持握、遮挡阀头，本次${this.breathing}无效。`,
      buttonMode: 1,
      confirmText: '知道了',
    })
  }

  /** Settles when the patient has read it. */
  get read(): Promise<void> | undefined {
    return this.refusal?.closed
  }

  stalled() {
    showToast(`通气量过小，休息一下，调整状态，重新${this.breathing}`, true)
  }

  /**
   * Chrome delivers no samples to a hidden page. What is breathed meanwhile is lost, and if that was the last breath, the
   * trainer has finished without the phone: then nothing more comes.
   */
  watchAbsence(run: TrainingRun) {
    const changed = (hidden: boolean) => {
      run.interrupt()
      if (hidden || run.isOver) return
      const goOn = run.result.trials.length ? '返回即可保存' : '请返回重新开始'
      showToast(`离开期间的${this.breathing}没有记录。训练器若已停止，${goOn}`, true)
    }
    this.own(onVisibilityChange(changed))
  }
}
