const SMALL_ENOUGH = 204_800
const MIN_WIDTH = 600
const MIN_HEIGHT = 1080

/** Largest size in bytes, and the JPEG quality in percent that goes with it. */
const qualities: readonly [number, number][] = [
  [262_144, 100],
  [524_288, 90],
  [1_048_576, 80],
  [2_097_152, 70],
  [4_194_304, 60],
  [Number.POSITIVE_INFINITY, 50],
]

/** The quality for a file of so many bytes; none for files that are small enough as they are. */
export function jpegQuality(size: number): number | undefined {
  if (size < SMALL_ENOUGH) return undefined
  return qualities.find(([largest]) => size <= largest)?.[1]
}

/** Pictures shrink as long as both sides stay long enough to read what was photographed. */
export function shrunkSize(width: number, height: number): [number, number] {
  const factor = Math.max(1, Math.min(width / MIN_WIDTH, height / MIN_HEIGHT))
  return [Math.round(width / factor), Math.round(height / factor)]
}

let lastName = 0

/** Makes a large picture small enough to send. Fails when the browser can't read it as a picture. */
export async function compressImageFile(file: File): Promise<File> {
  const quality = jpegQuality(file.size)
  if (quality === undefined) return file
  const picture = await createImageBitmap(file)
  const [width, height] = shrunkSize(picture.width, picture.height)
  const canvas = new OffscreenCanvas(width, height)
  const context = canvas.getContext('2d')!
  // A JPEG has no transparency: without a ground it would turn black.
  context.fillStyle = '#fff'
  context.fillRect(0, 0, width, height)
  context.drawImage(picture, 0, 0, width, height)
  picture.close()
  const jpeg = await canvas.convertToBlob({ type: 'image/jpeg', quality: quality / 100 })
  // Several pictures may be made within one millisecond.
  lastName = Math.max(lastName + 1, Date.now())
  return new File([jpeg], `${lastName}.jpg`, { type: jpeg.type })
}
