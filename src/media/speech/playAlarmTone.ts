import { pause } from '../../platform/pause'

/** Loud, and neither so high nor so low that somebody old or the phone's speaker would lose it. */
const PITCH = 880
const BEEPS = 3
/** In seconds, the latter with the silence after it. */
const BEEP = 0.18
const PERIOD = 0.3

/** Three short beeps, which need neither a recording nor a network. Settles when they're over. */
export function playAlarmTone(): Promise<void> {
  const output = new AudioContext()
  const loudness = new GainNode(output, { gain: 0 })
  const tone = new OscillatorNode(output, { type: 'square', frequency: PITCH })
  tone.connect(loudness).connect(output.destination)
  const start = output.currentTime
  for (let beep = 0; beep < BEEPS; beep++) {
    loudness.gain.setValueAtTime(0.5, start + beep * PERIOD)
    loudness.gain.setValueAtTime(0, start + beep * PERIOD + BEEP)
  }
  tone.onended = () => output.close()
  tone.start()
  tone.stop(start + BEEPS * PERIOD)
  return pause(BEEPS * PERIOD * 1000)
}
