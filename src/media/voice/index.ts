/**
 * What users say. `HoldToTalkButton` records a message, and a `VoiceClip` plays it. `DictatedText` is a field that writes
 * down what is said; `VoiceInputButton` does so for any other field.
 */
export type { VoiceRecording } from '../../platform/recordVoice'
export { DictatedText } from './DictatedText'
export { HoldToTalkButton } from './HoldToTalkButton'
export { VoiceClip } from './VoiceClip'
export { VoiceInputButton } from './VoiceInputButton'
