import { uploadPickedImage } from '../../api/upload'
import { pickImage } from '../../platform/files/pickFiles'
import { whileLoading } from '../overlays/loading'
import { showFailure } from '../overlays/toast'
import { chooseFromSheet } from '../pickers/chooseFromSheet'

/**
 * Lets the user take or choose a picture and uploads it. Answers its path, which the caller still has to save; nothing
 * when there's no new picture, which the user then knows why.
 */
export async function uploadNewPicture(title?: string): Promise<string | undefined> {
  const source = await chooseFromSheet(['拍照', '从相册选择'], title)
  if (!source) return undefined
  const picture = await pickImage(source === '拍照' ? 'camera' : 'gallery')
  if (!picture) return undefined
  try {
    // On a slow network it may well take longer than a minute.
    return await whileLoading(uploadPickedImage(picture), {
      text: '上传中',
      showText: true,
      autoClose: false,
    })
  } catch (error) {
    showFailure(error)
    return undefined
  }
}
