import { shareOnScreen } from '../editor/loadPicture'

export interface Area {
  readonly x: number
  readonly y: number
  readonly width: number
  readonly height: number
}

/** A part of a picture as a picture of its own, no larger than the screen can show it. */
export async function cutPicture(picture: Blob, { x, y, width, height }: Area, type: string): Promise<Blob> {
  const whole = await createImageBitmap(picture)
  const share = shareOnScreen(width, height)
  const canvas = new OffscreenCanvas(Math.round(width * share), Math.round(height * share))
  const context = canvas.getContext('2d')!
  context.imageSmoothingQuality = 'high'
  context.drawImage(whole, x, y, width, height, 0, 0, canvas.width, canvas.height)
  whole.close()
  return canvas.convertToBlob({ type, quality: 1 })
}

/** Cuts off what is transparent around a picture. */
export async function cutTransparentEdges(picture: Blob): Promise<Blob> {
  const whole = await createImageBitmap(picture)
  const context = new OffscreenCanvas(whole.width, whole.height).getContext('2d')!
  context.drawImage(whole, 0, 0)
  whole.close()
  const area = opaqueArea(context.getImageData(0, 0, context.canvas.width, context.canvas.height))
  return cutPicture(picture, area, 'image/png')
}

/** The least area that holds every opaque point. An edge between two rows of points is half transparent: it goes too. */
export function opaqueArea({ data, width, height }: Pick<ImageData, 'data' | 'width' | 'height'>): Area {
  let [left, top, right, bottom] = [width, height, 0, 0]
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      if (data[4 * (y * width + x) + 3] !== 255) continue
      left = Math.min(left, x)
      right = Math.max(right, x + 1)
      top = Math.min(top, y)
      bottom = y + 1
    }
  }
  return { x: left, y: top, width: right - left, height: bottom - top }
}
