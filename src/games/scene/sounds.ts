/** The browser lets nobody sound before a tap. */
let output: AudioContext | undefined
let noise: AudioBuffer | undefined
/** Even a silent output costs power. Until then the next sound may well have come. */
const RESTS_AFTER = 5000
let rest: ReturnType<typeof setTimeout> | undefined

function hiss(context: AudioContext): AudioBufferSourceNode {
  if (!noise) {
    noise = context.createBuffer(1, context.sampleRate, context.sampleRate)
    const samples = noise.getChannelData(0)
    for (let at = 0; at < samples.length; at++) samples[at] = Math.random() * 2 - 1
  }
  return new AudioBufferSourceNode(context, { buffer: noise, loop: true })
}

/** A source that swells to `loudness` and fades again: slowly as air does, unless `attack` says that something is struck. */
function sound(
  source: AudioScheduledSourceNode,
  filter: AudioNode | undefined,
  start: number,
  length: number,
  loudness: number,
  attack = length / 6,
) {
  const { context } = source
  const gain = new GainNode(context, { gain: 0 })
  gain.gain.setValueAtTime(0, start)
  gain.gain.linearRampToValueAtTime(loudness, start + attack)
  gain.gain.exponentialRampToValueAtTime(0.0001, start + length)
  const filtered = filter ? source.connect(filter) : source
  filtered.connect(gain).connect(context.destination)
  source.start(start)
  source.stop(start + length)
}

const sounds = {
  /** Three beats, each a breath of air. */
  wings(context: AudioContext, now: number) {
    for (const [beat, frequency] of [500, 650, 560].entries()) {
      const filter = new BiquadFilterNode(context, { type: 'bandpass', frequency, Q: 1.2 })
      sound(hiss(context), filter, now + beat * 0.13, 0.15, 0.35)
    }
  },
  /** Many leaves brush against each other, none at the same moment. */
  leaves(context: AudioContext, now: number) {
    for (let leaf = 0; leaf < 6; leaf++) {
      const filter = new BiquadFilterNode(context, { type: 'bandpass', frequency: vary(4800, 0.4), Q: 0.9 })
      sound(hiss(context), filter, now + vary(leaf * 0.055, 0.4), vary(0.13, 0.4), vary(0.09, 0.5))
    }
  },
  /** Metal rings in tones that don't harmonise, the higher ones for a shorter time. */
  coin(context: AudioContext, now: number) {
    const pitch = vary(2050, 0.08)
    for (const [strike, loudness] of [0.07, 0.035].entries())
      for (const [at, ratio] of [1, 1.52, 2.41].entries()) {
        const tone = new OscillatorNode(context, { frequency: pitch * ratio * (1 + strike * 0.03) })
        sound(tone, undefined, now + strike * 0.09, 0.5 / (at + 1), loudness / (at + 1), 0.002)
      }
  },
}

/** Nothing in nature sounds the same twice. */
const vary = (value: number, share: number) => value * (1 + (Math.random() * 2 - 1) * share)

/**
 * Opens the phone's output, for which the whole page stands still. That's done before anyone breathes: later it would hold up
 * the samples of the first breath, and its way to the phone's memory.
 */
export function prepareSound(): AudioContext {
  output ??= new AudioContext()
  output.resume()
  clearTimeout(rest)
  rest = setTimeout(() => output?.suspend(), RESTS_AFTER)
  return output
}

export function playGameSound(name: keyof typeof sounds) {
  const output = prepareSound()
  sounds[name](output, output.currentTime)
}
