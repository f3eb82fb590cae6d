import { type PictureUpload, uploadPickedImage } from '../../api/upload'
import { uploading, whileLoading } from '../overlays/loading'
import { showFailure } from '../overlays/toast'

/** Each picture is sent only once, however often the user tries to save what it belongs to. */
const uploads = new WeakMap<File, Promise<string>>()
const sentPaths = new WeakMap<File, string>()

function uploadOnce(picture: File, options: PictureUpload): Promise<string> {
  const begun = uploads.get(picture)
  if (begun) return begun
  const upload = uploadPickedImage(picture, options)
  uploads.set(picture, upload)
  upload.then(
    (path) => sentPaths.set(picture, path),
    // The next try sends it again.
    () => uploads.delete(picture),
  )
  return upload
}

/** The paths of those that are with the back end already. Unlike files of the phone they can be kept. */
export const pathsOfSent = (pictures: readonly (File | string)[]): string[] =>
  pictures.flatMap((picture) => (typeof picture === 'string' ? picture : (sentPaths.get(picture) ?? [])))

interface PicturesUpload extends Omit<PictureUpload, 'name'> {
  /** Sends them side by side, and not one after another. */
  atOnce?: boolean
  /** Once it has ended, what wasn't sent yet stays on the phone. */
  signal?: AbortSignal
}

/**
 * Sends the pictures among these that aren't with the back end yet, and answers the paths of all in their order. Nothing
 * where one has failed, which the user is told.
 */
export async function uploadPictures(
  pictures: readonly (File | string)[],
  { atOnce, signal, ...options }: PicturesUpload = {},
): Promise<string[] | undefined> {
  const upload = (picture: File | string, at: number) =>
    typeof picture === 'string' ? picture : uploadOnce(picture, { ...options, name: `第${at + 1}张图片` })
  const uploadAll = async () => {
    if (atOnce) return Promise.all(pictures.map(upload))
    const paths: string[] = []
    for (const [at, picture] of pictures.entries()) {
      signal?.throwIfAborted()
      paths.push(await upload(picture, at))
    }
    return paths
  }
  if (!pictures.some((picture) => picture instanceof File)) return uploadAll()
  try {
    // On a slow network it may well take longer than a minute.
    return await whileLoading(uploadAll, { ...uploading, autoClose: false })
  } catch (error) {
    showFailure(error)
    return undefined
  }
}
