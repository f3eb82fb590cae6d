import { readAloud, stopSpeaking } from '../../media/speech'
import { BaseModel } from '../../ui/BaseModel'
import { showToast } from '../../ui/overlays/toast'

/** Reads a text aloud to its end, or until the user has heard enough or leaves. */
export class ReadAloudModel extends BaseModel {
  private reading?: Promise<unknown>

  constructor() {
    super()
    this.own(() => this.stop())
  }

  get isReading(): boolean {
    return this.reading !== undefined
  }

  async start(text: string) {
    const reading = readAloud(text)
    this.reading = reading
    this.notify()
    const end = await reading
    if (this.reading !== reading) return
    this.reading = undefined
    this.notify()
    if (end === 'silent') showToast('朗读失败，请稍后重试')
  }

  stop() {
    // What else the app says is none of our business.
    if (!this.isReading) return
    this.reading = undefined
    stopSpeaking()
    this.notify()
  }
}
