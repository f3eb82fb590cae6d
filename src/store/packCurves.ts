import type { JsonObject } from '../api'
import { packText } from '../api/compressedText'
import { inBackground } from '../api/inBackground'

const packInBackground = inBackground('packText', packText)

/**
 * Packs the curves of a report for the upload, if it has any that aren't packed yet. Packed again, the report is the same
 * to the byte, which tells the back end that it has it already.
 */
export async function packCurves(body: JsonObject): Promise<JsonObject> {
  const { pointArray, time } = body
  if (!Array.isArray(pointArray)) return body
  return { ...body, pointArray: await packInBackground(JSON.stringify(pointArray), Number(time)) }
}
