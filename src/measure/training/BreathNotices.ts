import { whenVisible } from '../../platform/visibility'
import { BaseModel } from '../../ui/BaseModel'
import { showAppDialog } from '../../ui/overlays/appDialog'
import type { Overlay } from '../../ui/overlays/overlay'
import { showToast } from '../../ui/overlays/toast'

/** Tells the patient about breaths that don't count. */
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

  async dropped(why: 'stalled' | 'hidden') {
    await whenVisible()
    if (this.disposed) return
    const stalled = `通气量过小，休息一下，调整状态，重新${this.breathing}`
    showToast(why === 'stalled' ? stalled : '吹气时离开了本应用，这口气无效', true)
  }
}
