import { downloadFile } from '../../platform/files/downloadFile'
import { log } from '../../platform/log'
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
    showToast('图片保存失败，请稍后重试')
  }
}
