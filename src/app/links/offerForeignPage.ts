import { frameAddress } from '../../api/webAddress'
import { askUser } from '../../ui/overlays/appDialog'
import { showToast } from '../../ui/overlays/toast'

/**
 * Names the site of a page that the back end doesn't vouch for, and opens it in the browser, whose address bar goes on
 * naming it: within the app it would look like a page of ours.
 */
export async function offerForeignPage(address: string) {
  const url = frameAddress(address)
  if (!url) return showToast('网页地址无效')
  const opens = await askUser({
    message: `链接指向其他网站：${url.host}`,
    confirmText: '打开',
    cancelText: '取消',
  })
  if (opens) window.open(url, '_blank', 'noopener,noreferrer')
}
