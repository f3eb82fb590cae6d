export type { VoiceRecording } from '../../platform/recordVoice'
export { HoldToTalkButton } from './HoldToTalkButton'
export { VoiceClip } from './VoiceClip'
export { VoiceInputButton } from './VoiceInputButton'
