import { isPermissionGranted, type PermissionKind, requestPermission } from '../../platform/permissions'
import { isChineseLocale, lookupText } from '../../platform/texts'
import { askUser } from './appDialog'
import { showToast } from './toast'

/** Only kinds that the browser asks for need a reason. */
const reasons: Partial<Record<PermissionKind, { name: string; reason: string }>> = {
  camera: {
    name: '相机',
    reason:
      '为便于您使用相机进行扫码，拍摄头像、文章照片和视频、身份证等信息，请您确认授权，否则无法使用该功能',
  },
  microphone: {
    name: '麦克风',
    reason: '为便于您使用麦克风录制音频，进行发送语音动态、语音对话等功能，请您确认授权，否则无法使用该功能',
  },
  location: {
    name: '位置',
    reason: '为便于您使用地址、呼吸设备和获取天气信息等，请您确认授权，否则无法使用该功能',
  },
}

/** Says what a permission is for before the browser asks for it; answers whether it's there in the end. */
export async function requestPermissionWithExplanation(kind: PermissionKind): Promise<boolean> {
  if (await isPermissionGranted(kind)) return true
  const { name = '', reason = '' } = reasons[kind] ?? {}
  const chinese = isChineseLocale()
  const agreed = await askUser({
    title: chinese ? `${name}权限说明` : kind,
    message: chinese ? reason : 'Apply for permission',
    cancelText: lookupText('quxiao'),
    confirmText: lookupText('queren'),
    barrierDismissible: false,
  })
  return agreed && requestPermissionOrTell(kind)
}

/** Lets the browser ask. Who has refused a permission for good is told where to allow it. */
export async function requestPermissionOrTell(kind: PermissionKind): Promise<boolean> {
  const granted = await requestPermission(kind)
  if (!granted) showToast(`获取权限失败，请在浏览器的网站设置中允许使用${reasons[kind]?.name}`, true)
  return granted
}
