import { withoutPlace } from './forgetPlace'

const SMALL_ENOUGH = 204_800
const MIN_WIDTH = 600
const MIN_HEIGHT = 1080

/** Largest sizes in bytes, and the JPEG quality in percent that goes with each. */
type Qualities = readonly [number, number][]

const qualities: Qualities = [
  [262_144, 100],
  [524_288, 90],
  [1_048_576, 80],
  [2_097_152, 70],
  [4_194_304, 60],
  [Number.POSITIVE_INFINITY, 50],
]

/** For what others will look at, and not only read. */
const galleryQualities: Qualities = [
  [4_194_304, 95],
  [8_388_608, 92],
  [Number.POSITIVE_INFINITY, 90],
]

/** The quality for a file of so many bytes; none for files that are small enough as they are. */
type QualityRule = (bytes: number) => number | undefined

const ruleOf =
  (table: Qualities): QualityRule =>
  (bytes) =>
    bytes < SMALL_ENOUGH ? undefined : table.find(([largest]) => bytes <= largest)?.[1]

/** For what is sent as it is. */
export const unchanged: QualityRule = () => undefined
export const jpegQuality = ruleOf(qualities)
export const galleryJpegQuality = ruleOf(galleryQualities)

/** Pictures shrink as long as both sides stay long enough to read what was photographed. */
export function shrunkSize(width: number, height: number): [number, number] {
  const factor = Math.max(1, Math.min(width / MIN_WIDTH, height / MIN_HEIGHT))
  return [Math.round(width / factor), Math.round(height / factor)]
}

let lastName = 0

/** Makes a large picture small enough to send. Fails when the browser can't read it as a picture. */
export async function compressImageFile(file: File, qualityOf: QualityRule = jpegQuality): Promise<File> {
  const picture = await createImageBitmap(file)
  const quality = qualityOf(file.size)
  if (quality === undefined) {
    picture.close()
    return withoutPlace(file)
  }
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
