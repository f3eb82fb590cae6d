import { showToast } from './overlays/toast'

/** Puts a text on the clipboard and tells whether that worked. */
export async function copyText(text: string, done = '已复制') {
  try {
    await navigator.clipboard.writeText(text)
    showToast(done)
  } catch {
    showToast('复制失败，请长按文字复制')
  }
}
