export interface Picture {
  readonly image: CanvasImageSource
  /** As it was taken. */
  readonly width: number
  readonly height: number
}

/** Reads a photo no larger than the screen can show it: whole, it would take several times the memory and the time. */
export async function loadPicture(file: Blob): Promise<Picture> {
  const { width, height } = await sizeOf(file)
  const share = shareOnScreen(width, height)
  const image = await createImageBitmap(file, {
    resizeWidth: Math.ceil(width * share),
    resizeHeight: Math.ceil(height * share),
    resizeQuality: 'high',
  })
  return { image, width, height }
}

/** What the screen can show of a picture's resolution, however it's turned. */
export function shareOnScreen(width: number, height: number): number {
  const [long, short] = [Math.max(width, height), Math.min(width, height)]
  const [longSide, shortSide] = [Math.max(innerWidth, innerHeight), Math.min(innerWidth, innerHeight)]
  return Math.min(1, (longSide * devicePixelRatio) / long, (shortSide * devicePixelRatio) / short)
}

async function sizeOf(file: Blob): Promise<{ width: number; height: number }> {
  const image = new Image()
  image.src = URL.createObjectURL(file)
  try {
    await new Promise((loaded, failed) => {
      image.onload = loaded
      image.onerror = failed
    })
    return { width: image.naturalWidth, height: image.naturalHeight }
  } finally {
    URL.revokeObjectURL(image.src)
  }
}
