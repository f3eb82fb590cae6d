import { type PermissionKind, requestPermission } from '../../platform/permissions'
import { showToast } from './toast'

/** Those that the browser asks for. */
export const permissionNames: Partial<Record<PermissionKind, string>> = {
  camera: '相机',
  microphone: '麦克风',
  location: '位置',
}

/** Lets the browser ask. Who has refused a permission for good is told where to allow it. */
export async function requestPermissionOrTell(kind: PermissionKind): Promise<boolean> {
  const granted = await requestPermission(kind)
  if (!granted) showToast(`获取权限失败，请在浏览器的网站设置中允许使用${permissionNames[kind]}`, true)
  return granted
}
