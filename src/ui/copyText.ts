import { showToast } from './overlays/toast'

/** Puts a text on the clipboard, and tells and answers whether that worked. */
export async function copyText(text: string, done = '已复制'): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text)
    showToast(done)
    return true
  } catch {
    showToast('复制失败，请长按文字复制')
    return false
  }
}
