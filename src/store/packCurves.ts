import type { JsonObject } from '../api'
import { inBackground } from '../api/inBackground'

/** In characters. Packing takes ten times as long as encryption. */
const LONG_CURVES = 20_000

const pack = inBackground(
  'packText',
  async (text, time) => (await import('../api/compressedText')).packText(text, time),
  LONG_CURVES,
)

/**
 * Packs the curves of a report for the upload, if it has any that aren't packed yet. Packed again, the report is the same
 * to the byte, which tells the back end that it has it already.
 */
export async function packCurves<Body extends JsonObject>(body: Body): Promise<Body> {
  const { pointArray, time } = body
  if (!Array.isArray(pointArray)) return body
  return { ...body, pointArray: await pack(JSON.stringify(pointArray), Number(time)) }
}
