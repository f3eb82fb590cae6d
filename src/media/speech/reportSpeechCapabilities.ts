import { apiPost } from '../../api'
import { readUserId } from '../../api/identity'

const VOICES_COME_WITHIN = 2_000

/** Tells the back end which voices the phone has. Nothing speaks through them: prompts are recordings. */
export async function reportSpeechCapabilities() {
  if (readUserId() === 0 || !globalThis.speechSynthesis) return
  const voices = (await loadVoices()).map(({ name, lang }) => ({ name, locale: lang }))
  const languages = [...new Set(voices.map((voice) => voice.locale))]
  const tts = {
    voices,
    Languages: languages,
    isLanguageInstalled: String(languages.some((language) => /^zh[-_](Hans|CN)/i.test(language))),
    DefaultEngine: '',
    DefaultVoice: voices[speechSynthesis.getVoices().findIndex((voice) => voice.default)] ?? {},
    // A browser names its voices, not the engines behind them.
    engines: [],
  }
  await apiPost('user/tts/save', { tts: JSON.stringify(tts) })
}

/** Chrome loads its voices only when first asked for them. */
async function loadVoices(): Promise<SpeechSynthesisVoice[]> {
  if (speechSynthesis.getVoices().length === 0) {
    await new Promise((resolve) => {
      speechSynthesis.addEventListener('voiceschanged', resolve, { once: true })
      setTimeout(resolve, VOICES_COME_WITHIN)
    })
  }
  return speechSynthesis.getVoices()
}
