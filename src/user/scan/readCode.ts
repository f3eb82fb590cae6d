import decodeQR from 'qr/decode.js'

/** A camera's picture is read while it moves: larger ones would hold up the page. */
const FRAME_WIDTH = 640

/** Most codes in photos are found in the small picture, which takes a fifth of the time. */
const PHOTO_SIDES = [1600, 4000]

/** The text of the QR code before the camera, or "" if there's none that can be read. */
export function readFrame(video: HTMLVideoElement): string {
  const { videoWidth: width, videoHeight: height } = video
  return width ? readCode(video, width, height, FRAME_WIDTH / width) : ''
}

/** The text of the QR code in a photo, or "" if there's none that can be read. */
export async function readPhoto(file: Blob): Promise<string> {
  const photo = await createImageBitmap(file).catch(() => undefined)
  if (!photo) return ''
  const { width, height } = photo
  const longSide = Math.max(width, height)
  let text = ''
  for (const side of PHOTO_SIDES) text ||= readCode(photo, width, height, side / longSide)
  photo.close()
  return text
}

function readCode(picture: CanvasImageSource, width: number, height: number, scale: number): string {
  const share = Math.min(1, scale)
  const canvas = new OffscreenCanvas(Math.round(width * share), Math.round(height * share))
  const context = canvas.getContext('2d', { willReadFrequently: true })!
  context.drawImage(picture, 0, 0, canvas.width, canvas.height)
  try {
    return decodeQR(context.getImageData(0, 0, canvas.width, canvas.height))
  } catch {
    return ''
  }
}
