import { keptFiles } from '../../platform/files/keptFiles'
import { userShelf } from '../../platform/files/userShelves'
import { log } from '../../platform/log'
import { pause } from '../../platform/pause'
import { playAlarmTone } from './playAlarmTone'
import { synthesizeSpeech } from './synthesizeSpeech'

/** Five is spoken by a word of the same sound, which the voice reads more clearly. */
const digitWords = ['零', '一', '二', '三', '四', '舞', '六', '七', '八', '九']

/** Spoken during measurements, which must not wait for a network. */
const prompts = [
  '休息一下，准备下一口气',
  '加油加油',
  '结束',
  '阻力已加大，请用力吸气',
  '阻力已加大，请用力呼气',
  '阻力已达到最大，请坚持',
  '休息一下，调整状态，继续下一口气',
  '开始吸气训练，先呼气，吐尽 ，然后用力，快速吸气至无法吸入为止',
  '开始呼气训练，先吸足一口气，然后用力缓慢呼出',
  '深吸一口气，屏息3-5秒，进型2-3次短促有力咳嗽，咳嗽时收缩腹肌',
  '开始吸气测试，慢慢呼气,呼尽，然后快速用力吸气至无法吸入为止',
  '开始呼气测试，慢慢吸气，吸饱，然后快速用力呼气至无法呼出为止',
  '您已训练10口气，请呵气咳嗽3次',
  '达到报警血氧，血氧值过高',
  '达到报警血氧，血氧值过低',
  '达到报警心率，心率过低',
  '您的运动心率超过预警值，请尽快停止训练',
  '您的运动心率过高，请您减慢动作',
  '您处于高强度运动目标心率范围',
  '您处于中等强度运动目标心率范围',
]

const recordings = keptFiles('tts_audio_cache')
/** Of what somebody has let the app read to them. */
const readings = keptFiles(userShelf('readings'))
const addressOf = (text: string) => `/speech/${encodeURIComponent(text)}`

/** For so long an alarm is shown, in milliseconds. What it says would puzzle whoever hears it later. */
const ALARM_SHOWN = 3000

/** How speaking a text ended. It's silent where there is no recording, or where the browser or an alarm lets nothing sound. */
type SpeechEnd = 'spoken' | 'cutOff' | 'silent'

/** The app's voice: recordings of the speech service, kept on the phone and played one at a time. */
export class TextSpeaker {
  private readonly player = new Audio()
  /** Grows with each text and each stop: what was asked for earlier has no more say. */
  private turn = 0
  private alarm?: Promise<SpeechEnd>
  private settle = (_: SpeechEnd) => {}

  constructor() {
    // At the end of a recording too; otherwise the phone needed the sound for something else, such as a call.
    this.player.onpause = () => this.settle(this.player.ended ? 'spoken' : 'cutOff')
    this.player.onerror = () => this.settle('silent')
  }

  /**
   * Speaks a text as soon as its recording is at hand, and settles when nothing more of it will be heard. It never fails.
   * During an alarm it stays silent: what a prompt says belongs to its moment. Where that may pass before the recording has
   * come, `isTimely` tells; what isn't heard then is at hand the next time.
   */
  async speak(text: string, isTimely = () => true): Promise<SpeechEnd> {
    const find = async (form: string) => {
      const audio = await this.recording(form)
      return isTimely() ? audio : undefined
    }
    return this.alarm ? 'silent' : this.say(text, find)
  }

  /** The same for what the user wants to hear, such as an article: no later one is to find out what that was. */
  async readAloud(text: string): Promise<SpeechEnd> {
    return this.alarm ? 'silent' : this.say(text, (form) => this.recording(form, readings))
  }

  /** Speaks a text that only another alarm cuts off, or `stop`. Without its recording on the phone, a tone sounds at once. */
  async speakAlarm(text: string): Promise<SpeechEnd> {
    const alarm = this.say(text, (form) => this.alarmRecording(form))
    this.alarm = alarm
    const end = await alarm
    if (this.alarm === alarm) this.alarm = undefined
    return end
  }

  /** Ends what is being said, and what is still on its way. */
  stop() {
    this.turn++
    this.alarm = undefined
    this.silence()
  }

  /** Gets the recordings of all fixed prompts, and then of others, one after another. */
  async preloadPrompts(others: readonly string[]): Promise<void> {
    for (const text of [...digitWords, ...prompts, ...others]) await this.recording(text)
  }

  private async say(text: string, find: (form: string) => Promise<Blob | undefined>): Promise<SpeechEnd> {
    const turn = ++this.turn
    this.silence()
    const audio = await find(spokenForm(text))
    if (turn !== this.turn) return 'cutOff'
    return audio ? this.play(audio) : 'silent'
  }

  private async recording(text: string, shelf = recordings): Promise<Blob | undefined> {
    const kept = await shelf.find(addressOf(text))
    if (kept) return kept
    const audio = await synthesizeSpeech(text)
    if (audio) await shelf.keep(addressOf(text), audio)
    return audio
  }

  private async alarmRecording(text: string): Promise<Blob | undefined> {
    const kept = await recordings.find(addressOf(text))
    if (kept) return kept
    const tooLate = pause(ALARM_SHOWN).then(() => [undefined])
    const [audio] = await Promise.race([Promise.all([this.recording(text), playAlarmTone()]), tooLate])
    return audio
  }

  private play(audio: Blob): Promise<SpeechEnd> {
    return new Promise((settle) => {
      this.settle = settle
      this.player.src = URL.createObjectURL(audio)
      // The browser refuses sound before the first tap.
      this.player.play().catch((error) => {
        log('text not played', error)
        settle('silent')
      })
    })
  }

  private silence() {
    this.settle('cutOff')
    this.player.pause()
    if (this.player.src) URL.revokeObjectURL(this.player.src)
    this.player.removeAttribute('src')
  }
}

/** A lone digit is spoken as its word. */
function spokenForm(text: string): string {
  return /^\d$/.test(text) ? digitWords[Number(text)]! : text
}
