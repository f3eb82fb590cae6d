import { downloadFile } from '../../platform/files/downloadFile'
import { log } from '../../platform/log'
import { askUser } from '../overlays/appDialog'
import { showToast } from '../overlays/toast'
import { chooseFromSheet } from '../pickers/chooseFromSheet'

/** Offers to save a picture; `save` runs only when the user wants that. */
export async function showImageSaveSheet(save: () => unknown) {
  if (await chooseFromSheet(['保存到相册'])) save()
}

/** The picture at the address, as a file with a name. */
export async function fetchPicture(address: string): Promise<File> {
  const response = await fetch(address)
  const picture = await response.blob()
  const { type } = picture
  if (!response.ok || !type.startsWith('image/')) throw new Error(`no picture: ${response.status}`)
  const extension = type.slice('image/'.length).replace('jpeg', 'jpg').replace('+xml', '')
  return new File([picture], `${Date.now()}.${extension}`, { type })
}

/** Leaves the picture at the address among the phone's downloads. */
export async function saveImage(address: string) {
  try {
    const picture = await fetchPicture(address)
    downloadFile(picture, picture.name)
    showToast('图片已保存到手机的“下载”文件夹')
  } catch (error) {
    log('picture not saved', error)
    const isElsewhere = new URL(address, location.href).origin !== location.origin
    if (isElsewhere && navigator.onLine) await saveInBrowser(address)
    else showToast('图片保存失败，请稍后重试')
  }
}

/** Some hosts show their pictures everywhere but hand them to no script: there only the browser itself can save them. */
async function saveInBrowser(address: string) {
  const message = '请在浏览器中打开图片，然后长按图片保存'
  if (await askUser({ message, confirmText: '打开', cancelText: '取消' }))
    window.open(address, '_blank', 'noopener,noreferrer')
}
