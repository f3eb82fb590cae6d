import { addUrlParams, frameAddress, isOwnAddress } from '../../api/webAddress'
import { openPage } from '../../navigation/navigator'
import { askUser } from '../../ui/overlays/appDialog'
import { showToast } from '../../ui/overlays/toast'
import { GeneralWebPage } from '../pages'

/** Opens a web page that anybody may have linked: within the app only what the back end vouches for. */
export function openLinkedPage(address: string, title = ''): Promise<void> {
  if (!isOwnAddress(address)) return offerForeignPage(address)
  return openPage(GeneralWebPage, { url: addUrlParams(address), title })
}

/** Opens a foreign page in the browser, whose address bar goes on naming it: within the app it would look like one of ours. */
async function offerForeignPage(address: string) {
  const url = frameAddress(address)
  if (!url) return showToast('网页地址无效')
  // Before the host they could pass for one.
  url.username = url.password = ''
  const opens = await askUser({
    title: '您即将打开第三方网页链接',
    subMessage: url.href,
    message: '请注意您的账号、财产和隐私安全。',
  })
  if (opens) window.open(url, '_blank', 'noopener,noreferrer')
}
