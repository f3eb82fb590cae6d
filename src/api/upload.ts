import { compressImageFile } from '../platform/files/compressImage'
import { UserError } from '../platform/UserError'
import type { ApiResult } from './ApiResult'
import { apiPost } from './request'

/** Sends a picture as it is. The answer's "data" is its path on the image host. */
export function uploadImage(
  file: File,
  extension = file.name.slice(file.name.lastIndexOf('.') + 1),
): Promise<ApiResult> {
  const form = new FormData()
  form.append('file', new File([file], file.name, { type: `image/${extension}` }))
  return apiPost('appcommon/uploadimg', form, { encrypt: false })
}

/** Where an answer holds a picture's path: the one on the image host is "data", the one below the back end's own address "path". */
type PathKey = 'data' | 'path'

export interface PictureUpload {
  key?: PathKey
  /** How far a large picture is compressed. */
  quality?: Parameters<typeof compressImageFile>[1]
  /** What the user is told can't be read. */
  name?: string
}

/** A picked picture as others may get it. What no browser can show is thrown with a text for the user. */
export const preparePicture = (
  picked: File,
  { quality, name = '这张图片' }: Omit<PictureUpload, 'key'> = {},
): Promise<File> =>
  compressImageFile(picked, quality).catch(() => {
    throw new UserError(`无法读取${name}，请换一张`)
  })

/** Makes a picked picture small enough, sends it and answers its path; a failure is thrown with its text. */
export async function uploadPickedImage(
  picked: File,
  { key, ...options }: PictureUpload = {},
): Promise<string> {
  return uploadedPath(await uploadImage(await preparePicture(picked, options)), key)
}

/** The path of the uploaded picture; what went wrong is thrown with its text. */
export function uploadedPath(answer: ApiResult, key: PathKey = 'data'): string {
  answer.orThrow()
  const path = answer.res[key]
  if (typeof path !== 'string' || !path) throw new UserError('图片上传失败，请重试')
  return path
}

/** A file as an object store takes it straight from the app. The back end gives leave for that, asked under `name`. */
export async function storeForm(
  file: File,
  key: string,
  name: string,
  signal?: AbortSignal,
): Promise<FormData> {
  const token = (await apiPost('appcommon/getqiniuToken', { name }, { signal })).orThrow()
  // Without one the whole file would go up for nothing.
  if (typeof token !== 'string' || !token) throw new UserError()
  const form = new FormData()
  form.set('token', token)
  form.set('key', key)
  form.set('file', file)
  return form
}
