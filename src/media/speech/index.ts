import { TextSpeaker } from './TextSpeaker'

export { isDevicePromptSoundOn, setDevicePromptSound } from './promptSound'
export { reportSpeechCapabilities } from './reportSpeechCapabilities'

let speaker: TextSpeaker | undefined

/** The one voice of the app, made when it first speaks. */
export const textSpeaker = () => (speaker ??= new TextSpeaker())

/**
 * Speaks a text; a newer one cuts it off. Settles when nothing more of it will be heard, and never fails: without a
 * recording there is silence, and also where `isTimely` says no by the time it has come.
 */
export const speak = (text: string, isTimely?: () => boolean) => textSpeaker().speak(text, isTimely)

/** Speaks what the user has asked to hear. */
export const readAloud = (text: string) => textSpeaker().readAloud(text)

/** Speaks a text that no prompt cuts off. Prompts that come meanwhile are dropped. */
export const speakAlarm = (text: string) => textSpeaker().speakAlarm(text)

/** Ends whatever is being said, alarms too. A prompt needs no stop before the next one. */
export const stopSpeaking = () => speaker?.stop()
