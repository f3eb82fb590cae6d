import { log } from '../platform/log'
import { copyText } from './copyText'
import { fetchPicture, saveImage } from './images/saveImage'
import { whileLoading } from './overlays/loading'

/** Hands a link to the phone's share sheet, or copies it where none opens. Answers whether one of them worked. */
export async function shareLink(title: string, url: string): Promise<boolean> {
  return (await openShareSheet({ title, url })) ?? copyText(url, '链接已复制，可粘贴发送给好友')
}

/** Hands a picture to the same sheet, or saves it where that takes none. */
export async function sharePicture(address: string) {
  const picture = await whileLoading(fetchPicture(address).catch(() => undefined))
  const shared = { files: picture ? [picture] : [] }
  if (!navigator.canShare?.(shared) || (await openShareSheet(shared)) === undefined) await saveImage(address)
}

/** Whether the user has shared it; nothing where no sheet opens. */
async function openShareSheet(shared: ShareData): Promise<boolean | undefined> {
  try {
    await navigator.share(shared)
    return true
  } catch (error) {
    log('nothing shared', error)
    // The user has thought better of it.
    return error instanceof DOMException && error.name === 'AbortError' ? false : undefined
  }
}
