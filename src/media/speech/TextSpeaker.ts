import { log } from '../../platform/log'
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
]

/** The app's voice: recordings of the speech service, kept on the phone and played one at a time. */
export class TextSpeaker {
  private readonly player = new Audio()
  private stops = 0

  /** Speaks a text as soon as its recording is at hand. Where there is none it stays silent; it never fails. */
  async speak(text: string): Promise<void> {
    const stops = this.stops
    this.silence()
    const audio = await this.recording(spokenForm(text))
    // A page that was left meanwhile must not speak any more.
    if (audio && stops === this.stops) await this.play(audio)
  }

  /** Ends what is being said, and what is still on its way. */
  stop() {
    this.stops++
    this.silence()
  }

  /** Gets the recordings of all fixed prompts, one after another. */
  async preloadPrompts(): Promise<void> {
    for (const text of [...digitWords, ...prompts]) await this.recording(text)
  }

  private async recording(text: string): Promise<Blob | undefined> {
    const kept = await keptRecordings()
    const address = `/speech/${encodeURIComponent(text)}`
    try {
      const found = await kept?.match(address)
      if (found) return await found.blob()
    } catch (error) {
      log('kept recording is unreadable', text, error)
    }
    const audio = await synthesizeSpeech(text)
    if (audio)
      await kept?.put(address, new Response(audio)).catch((error) => log('recording not kept', text, error))
    return audio
  }

  private async play(audio: Blob) {
    this.silence()
    this.player.src = URL.createObjectURL(audio)
    // The browser refuses sound before the first tap, and another prompt may cut this one off.
    await this.player.play().catch((error) => log('prompt not played', error))
  }

  private silence() {
    this.player.pause()
    if (this.player.src) URL.revokeObjectURL(this.player.src)
    this.player.removeAttribute('src')
  }
}

/** A lone digit is spoken as its word. */
function spokenForm(text: string): string {
  return /^\d$/.test(text) ? digitWords[Number(text)]! : text
}

async function keptRecordings(): Promise<Cache | undefined> {
  try {
    return await caches.open('tts_audio_cache')
  } catch {
    // The browser refuses to keep anything, as it does when site data is blocked.
    return undefined
  }
}
