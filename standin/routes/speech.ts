/*
 * Answers a text with a WAV file of short notes in place of a voice. The characters choose the
 * pitches, the pitches become samples, and a header goes in front, so the same text always sounds
 * the same.
 */
import type { Context } from 'hono'

const RATE = 8_000
const NOTE_SECONDS = 0.09

/** The speech service. */
export async function speechService(context: Context): Promise<Response> {
  const { text } = await context.req.json<{ text?: string }>()
  if (!text) return context.json({ code: 0, message: '缺少文字' })
  return new Response(tune(text).bytes, { headers: { 'content-type': 'audio/wav' } })
}

/** "Speaks" a text as a short tune, a note for every few characters, so that texts can be told apart. */
export function tune(text: string): { bytes: Uint8Array<ArrayBuffer>; seconds: number } {
  // Spreading splits by code point. Seven characters keep positions 0, 3 and 6, so three notes and
  // 0.27 seconds; 'A' (65) gives 330 + 5 * 40 = 530 Hz.
  const notes = [...text]
    .filter((_, at) => at % 3 === 0)
    .map((character) => 330 + (character.codePointAt(0)! % 12) * 40)
  return { bytes: wav(notes), seconds: notes.length * NOTE_SECONDS }
}

function wav(notes: readonly number[]): Uint8Array<ArrayBuffer> {
  const noteSamples = Math.round(RATE * NOTE_SECONDS)
  const samples = notes.flatMap((pitch) =>
    Array.from({ length: noteSamples }, (_, at) => {
      // Rises from 0 to 1 and falls back, so neighbouring notes join without a click.
      const fading = Math.sin((Math.PI * at) / noteSamples)
      // Eight-bit WAV samples are unsigned; 127 plus or minus 40 stays within a byte.
      return Math.round(127 + 40 * fading * Math.sin((2 * Math.PI * pitch * at) / RATE))
    }),
  )
  const header = Buffer.alloc(44)
  header.write('RIFF', 0)
  header.writeUInt32LE(36 + samples.length, 4)
  header.write('WAVEfmt ', 8)
  header.writeUInt32LE(16, 16)
  header.writeUInt16LE(1, 20) // PCM
  header.writeUInt16LE(1, 22) // one channel
  header.writeUInt32LE(RATE, 24)
  // Bytes a second, equal to the rate because each sample is one byte.
  header.writeUInt32LE(RATE, 28)
  header.writeUInt16LE(1, 32)
  header.writeUInt16LE(8, 34) // bits a sample
  header.write('data', 36)
  header.writeUInt32LE(samples.length, 40)
  return new Uint8Array([...header, ...samples])
}
