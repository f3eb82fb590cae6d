import { withoutPlace } from '../../platform/files/forgetPlace'
import { pickFiles } from '../../platform/files/pickFiles'
import { showToast } from '../../ui/overlays/toast'

/** How many pictures and videos are sent at once. */
const MOST = 9
/** In bytes. */
const TOO_LARGE = 21 * 1024 * 1024

interface PickedMedia {
  kind: 'picture' | 'video'
  file: File
}

/** Lets the user choose pictures and videos, or one video. What can't be sent is left out, which they're told. */
export async function pickMedia(choice: 'album' | 'video'): Promise<PickedMedia[]> {
  const isAlbum = choice === 'album'
  const files = await pickFiles({ accept: isAlbum ? 'image/*,video/*' : 'video/*', multiple: isAlbum })
  if (files.length > MOST) showToast(`一次最多发送${MOST}个，其余未发送`)
  const media = files.slice(0, MOST).flatMap((file) => mediumOf(file) ?? [])
  // Of a photo that can't be read the chat will say that it couldn't be sent.
  const fileOf = ({ kind, file }: PickedMedia) =>
    kind === 'picture' ? withoutPlace(file).catch(() => file) : file
  return Promise.all(media.map(async (one) => ({ ...one, file: await fileOf(one) })))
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
