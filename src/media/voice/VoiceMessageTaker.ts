import { log } from '../../platform/log'
import { isPermissionGranted } from '../../platform/permissions'
import { type RunningRecording, recordVoice, type VoiceRecording } from '../../platform/recordVoice'
import { whenVisible } from '../../platform/visibility'
import { BaseModel } from '../../ui/BaseModel'
import { requestPermissionOrTell } from '../../ui/overlays/requestPermissionOrTell'
import { showToast } from '../../ui/overlays/toast'
import { playingClip } from '../sound'

/** How far the finger slides up to take back what was said, in pixels. */
const AWAY = 100

/** Records for as long as a finger is down. */
export class VoiceMessageTaker extends BaseModel {
  isHeld = false
  /** The finger has slid away: lifted there, it sends nothing. */
  isCancelling = false
  loudness = 0
  private startY = 0
  private recording?: Promise<RunningRecording | undefined>

  constructor(private readonly onRecorded: (recording: VoiceRecording) => void) {
    super()
    this.own(() => this.discard())
  }

  press(y: number) {
    if (this.isHeld) return
    this.isHeld = true
    this.isCancelling = false
    this.loudness = 0
    this.startY = y
    this.recording = this.record()
    this.notify()
  }

  move(y: number) {
    const isCancelling = this.startY - y > AWAY
    if (!this.isHeld || isCancelling === this.isCancelling) return
    this.isCancelling = isCancelling
    this.notify()
  }

  async release() {
    if (this.isCancelling) return this.discard()
    const running = await this.letGo()
    if (!running) return
    const recording = await running.finish()
    if (recording.seconds < 1) showToast('时间过短')
    else if (recording.file.size === 0) showToast('录音失败，请重试')
    else this.onRecorded(recording)
  }

  /** The phone needs the screen or the microphone for something else, such as a call. */
  async interrupt() {
    if (!this.isHeld) return
    this.discard()
    await whenVisible()
    showToast('录音已中断，请重新录音')
  }

  private async discard() {
    const running = await this.letGo()
    running?.discard()
  }

  private letGo() {
    const { recording } = this
    this.recording = undefined
    this.isHeld = false
    this.notify()
    return recording
  }

  private async record(): Promise<RunningRecording | undefined> {
    // The browser's question takes the finger from the button. Once that's answered, the user presses again.
    if (!(await isPermissionGranted('microphone'))) {
      this.letGo()
      await requestPermissionOrTell('microphone')
      return undefined
    }
    playingClip.pause()
    try {
      return await recordVoice((loudness) => {
        this.loudness = loudness
        this.notify()
      })
    } catch (error) {
      log('voice not recorded', error)
      this.letGo()
      // Android itself can refuse it to the whole browser.
      const isRefused = error instanceof DOMException && error.name === 'NotAllowedError'
      showToast(isRefused ? '获取权限失败' : '录音失败，请重试')
      return undefined
    }
  }
}
