import { TextSpeaker } from './TextSpeaker'

export { isDevicePromptSoundOn, setDevicePromptSound } from './promptSound'
export { reportSpeechCapabilities } from './reportSpeechCapabilities'

let speaker: TextSpeaker | undefined

/** The one voice of the app, made when it first speaks. */
export const textSpeaker = () => (speaker ??= new TextSpeaker())

/** Speaks a text; a newer one cuts it off. It never fails: without a recording there is silence. */
export const speak = (text: string) => textSpeaker().speak(text)

export const stopSpeaking = () => speaker?.stop()
