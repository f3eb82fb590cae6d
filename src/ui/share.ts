import { log } from '../platform/log'
import { copyText } from './copyText'
import { saveImage } from './images/saveImage'

/** Hands a link to the phone's share sheet, or copies it where there's none. Answers whether one of them worked. */
export async function shareLink(title: string, url: string): Promise<boolean> {
  if ('share' in navigator) return openShareSheet({ title, url })
  return copyText(url, '链接已复制，可粘贴发送给好友')
}

/** Hands a picture to the same sheet, or saves it where that takes none. */
export async function sharePicture(address: string) {
  const picture = await fetchPicture(address)
  if (picture && navigator.canShare?.({ files: [picture] })) await openShareSheet({ files: [picture] })
  else await saveImage(address)
}

async function openShareSheet(shared: ShareData): Promise<boolean> {
  try {
    await navigator.share(shared)
    return true
  } catch (error) {
    // The user may have thought better of it.
    log('nothing shared', error)
    return false
  }
}

async function fetchPicture(address: string): Promise<File | undefined> {
  try {
    const response = await fetch(address)
    const content = await response.blob()
    if (!response.ok || !content.type.startsWith('image/')) return undefined
    return new File([content], `图片.${content.type.slice('image/'.length)}`, { type: content.type })
  } catch {
    return undefined
  }
}
