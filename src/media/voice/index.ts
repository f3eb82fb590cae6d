/** What somebody said into the phone. */
export interface VoiceRecording {
  file: File
  seconds: number
}
