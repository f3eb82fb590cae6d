// Nothing uses this yet. It is for permissions whose use isn't plain from what the user has just tapped.

import { isPermissionGranted, type PermissionKind } from '../../platform/permissions'
import { isChineseLocale, lookupText } from '../../platform/texts'
import { askUser } from './appDialog'
import { permissionNames, requestPermissionOrTell } from './requestPermissionOrTell'

const reasons: typeof permissionNames = {
  camera:
    '为便于您使用相机进行扫码，拍摄头像、文章照片和视频、身份证等信息，请您确认授权，否则无法使用该功能',
  microphone:
    '为便于您使用麦克风录制音频，进行发送语音动态、语音对话等功能，请您确认授权，否则无法使用该功能',
  location: '为便于您使用地址、呼吸设备和获取天气信息等，请您确认授权，否则无法使用该功能',
}

/** Says what a permission is for before the browser asks for it; answers whether it's there in the end. */
export async function requestPermissionWithExplanation(kind: PermissionKind): Promise<boolean> {
  if (await isPermissionGranted(kind)) return true
  const chinese = isChineseLocale()
  const agreed = await askUser({
    title: chinese ? `${permissionNames[kind] ?? ''}权限说明` : kind,
    message: chinese ? (reasons[kind] ?? '') : 'Apply for permission',
    cancelText: lookupText('quxiao'),
    confirmText: lookupText('queren'),
    barrierDismissible: false,
  })
  return agreed && requestPermissionOrTell(kind)
}
