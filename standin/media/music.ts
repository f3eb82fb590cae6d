const SECONDS = 24
const RATE = 8000

/** A soft chord that swells and fades, a WAV. Each tone swings a whole number of times, so that it loops without a click. */
export function chord(tones: readonly number[]): Uint8Array<ArrayBuffer> {
  const samples = new Int16Array(SECONDS * RATE)
  for (const [at, tone] of tones.entries()) {
    const swings = Math.round(tone * SECONDS)
    for (let i = 0; i < samples.length; i++) {
      const turn = (2 * Math.PI * i) / samples.length
      const swell = 0.6 - 0.4 * Math.cos(turn * (at + 1))
      samples[i]! += (7000 / tones.length) * swell * Math.sin(turn * swings)
    }
  }
  const size = samples.byteLength
  const head = Buffer.alloc(44)
  head.write('RIFF')
  head.writeUInt32LE(36 + size, 4)
  head.write('WAVEfmt ', 8)
  head.writeUInt32LE(16, 16)
  // Plain samples, one channel.
  head.writeUInt16LE(1, 20)
  head.writeUInt16LE(1, 22)
  head.writeUInt32LE(RATE, 24)
  head.writeUInt32LE(2 * RATE, 28)
  head.writeUInt16LE(2, 32)
  head.writeUInt16LE(16, 34)
  head.write('data', 36)
  head.writeUInt32LE(size, 40)
  return new Uint8Array(Buffer.concat([head, new Uint8Array(samples.buffer)]))
}
