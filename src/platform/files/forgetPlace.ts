/** Where a camera writes what it knows of a photo. */
const APP1 = 0xffe1
const PICTURE_BEGINS = 0xffda
const GPS_ENTRY = 0x8825
/** How long one value of an entry is, by the entry's type. */
const sizes = [0, 1, 1, 2, 4, 8, 1, 1, 2, 4, 8, 4, 8]

/** The same photo, but nobody learns from it where it was taken. */
export async function withoutPlace(file: File): Promise<File> {
  // Read at once: if it has gone from the phone meanwhile, a request would only say that the network failed.
  const content = await file.arrayBuffer()
  forgetPlace(content)
  return new File([content], file.name, { type: file.type })
}

/** Blanks where a JPEG was taken. All else stays as it is, its length too. */
export function forgetPlace(file: ArrayBuffer) {
  const view = new DataView(file)
  if (file.byteLength < 4 || view.getUint16(0) !== 0xffd8) return
  try {
    for (let at = 2; view.getUint16(at) !== PICTURE_BEGINS; at += 2 + view.getUint16(at + 2))
      if (view.getUint16(at) === APP1) blankPlace(new Uint8Array(file, at + 4, view.getUint16(at + 2) - 2))
  } catch (error) {
    // What ends before its header does tells nobody more.
    if (!(error instanceof RangeError)) throw error
  }
}

function blankPlace(notes: Uint8Array) {
  const text = new TextDecoder('latin1').decode(notes)
  if (text.startsWith('Exif\0\0')) return blankEntries(notes.subarray(6))
  // Programs that edit photos write it once more, as XML.
  for (const { indices } of text.matchAll(/GPS\w+(?:=["']|>)([^"'<]+)/dg)) notes.fill(0x20, ...indices![1]!)
}

function blankEntries(exif: Uint8Array) {
  const view = new DataView(exif.buffer, exif.byteOffset, exif.byteLength)
  const isLittle = view.getUint16(0) === 0x4949
  const short = (at: number) => view.getUint16(at, isLittle)
  const long = (at: number) => view.getUint32(at, isLittle)
  const entriesAt = (list: number) => Array.from({ length: short(list) }, (_, at) => list + 2 + 12 * at)
  const gps = entriesAt(long(4)).find((entry) => short(entry) === GPS_ENTRY)
  if (gps === undefined) return
  const list = long(gps + 8)
  const entries = entriesAt(list)
  for (const entry of entries) {
    const length = (sizes[short(entry + 2)] ?? 0) * long(entry + 4)
    // What is short stands in the entry itself.
    if (length > 4) exif.fill(0, long(entry + 8), long(entry + 8) + length)
  }
  exif.fill(0, list, list + 2 + 12 * entries.length)
}
