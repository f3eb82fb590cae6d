import { downloadFile } from '../../platform/files/downloadFile'
import { log } from '../../platform/log'
import { askUser } from '../overlays/appDialog'
import { showToast } from '../overlays/toast'
import { chooseFromSheet } from '../pickers/chooseFromSheet'

/** Offers to save a picture; `save` runs only when the user wants that. */
export async function showImageSaveSheet(save: () => unknown) {
  if (await chooseFromSheet(['保存到相册'])) save()
}

/** Fetches the picture at the address and leaves it among the phone's downloads. */
export async function saveImage(address: string) {
  try {
    const response = await fetch(address)
    const picture = await response.blob()
    if (!response.ok || !picture.type.startsWith('image/')) throw new Error(`no picture: ${response.status}`)
    const extension = picture.type.slice('image/'.length).replace('jpeg', 'jpg').replace('+xml', '')
    downloadFile(picture, `${Date.now()}.${extension}`)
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
