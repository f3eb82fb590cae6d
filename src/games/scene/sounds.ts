/** Made with the first sound: the browser lets nobody sound before a tap. */
let output: AudioContext | undefined
let noise: AudioBuffer | undefined

function hiss(context: AudioContext): AudioBufferSourceNode {
  if (!noise) {
    noise = context.createBuffer(1, context.sampleRate, context.sampleRate)
    const samples = noise.getChannelData(0)
    for (let at = 0; at < samples.length; at++) samples[at] = Math.random() * 2 - 1
  }
  return new AudioBufferSourceNode(context, { buffer: noise, loop: true })
}

/** A source that swells to `loudness` and fades again. */
function sound(
  source: AudioScheduledSourceNode,
  filter: AudioNode | undefined,
  start: number,
  length: number,
  loudness: number,
) {
  const { context } = source
  const gain = new GainNode(context, { gain: 0 })
  gain.gain.setValueAtTime(0, start)
  gain.gain.linearRampToValueAtTime(loudness, start + length / 6)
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
  leaves(context: AudioContext, now: number) {
    const filter = new BiquadFilterNode(context, { type: 'highpass', frequency: 3200 })
    sound(hiss(context), filter, now, 0.35, 0.06)
  },
  coin(context: AudioContext, now: number) {
    for (const [at, frequency] of [1760, 2637].entries())
      sound(
        new OscillatorNode(context, { type: 'triangle', frequency }),
        undefined,
        now + at * 0.05,
        0.3,
        0.08,
      )
  },
}

export function playGameSound(name: keyof typeof sounds) {
  output ??= new AudioContext()
  if (output.state === 'suspended') output.resume()
  sounds[name](output, output.currentTime)
}
