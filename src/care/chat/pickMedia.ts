import { preparePicture } from '../../api/upload'
import { unchanged } from '../../platform/files/compressImage'
import { pickFiles } from '../../platform/files/pickFiles'
import { showFailure, showToast } from '../../ui/overlays/toast'

/** How many pictures and videos are sent at once. */
const MOST = 9
/** In bytes. */
const TOO_LARGE = 21 * 1024 * 1024

interface PickedMedia {
  kind: 'picture' | 'video'
  file: File
}

/**
 * Lets the user choose pictures and videos, or one video, and answers each as soon as it can be sent. What can't is left out,
 * which they're told.
 */
export async function* pickMedia(choice: 'album' | 'video'): AsyncGenerator<PickedMedia> {
  const isAlbum = choice === 'album'
  const files = await pickFiles({ accept: isAlbum ? 'image/*,video/*' : 'video/*', multiple: isAlbum })
  if (files.length > MOST) showToast(`一次最多发送${MOST}个，其余未发送`)
  const media = files.slice(0, MOST).flatMap((file) => mediumOf(file) ?? [])
  const pictures = media.filter(({ kind }) => kind === 'picture')
  for (const one of media) {
    const name = pictures.length > 1 ? `第${pictures.indexOf(one) + 1}张图片` : undefined
    try {
      yield one.kind === 'video'
        ? one
        : { ...one, file: await preparePicture(one.file, { quality: unchanged, name }) }
    } catch (error) {
      showFailure(error)
    }
  }
}

/** The phone's chooser can offer any file, whatever it's asked for. */
function mediumOf(file: File): PickedMedia | undefined {
  const [kind] = file.type.split('/')
  if (kind === 'image') return { kind: 'picture', file }
  if (kind !== 'video') showToast('只能发送图片和视频')
  else if (file.size >= TOO_LARGE) showToast('视频限制在20M以内,请压缩后发送')
  else return { kind: 'video', file }
  return undefined
}
