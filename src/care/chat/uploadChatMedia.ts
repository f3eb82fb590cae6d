import { storeForm } from '../../api/upload'
import { config } from '../../platform/config'
import { GivenUp } from '../../platform/GivenUp'
import { log } from '../../platform/log'
import { UserError } from '../../platform/UserError'

/** Uploads take as long as they need. This only ends what hangs for good. */
const PATIENCE = 600_000

/** Puts a file where both sides of a chat can get it, and answers its full address. What went wrong is thrown with its text. */
export async function uploadChatMedia(file: File): Promise<string> {
  try {
    const key = crypto.randomUUID()
    const form = await storeForm(file, key, 'qzvn-wenzhen')
    const response = await fetch(new URL(config.chatUploadUrl, location.href), {
      method: 'POST',
      body: form,
      signal: AbortSignal.timeout(PATIENCE),
    })
    if (!response.ok) throw new Error(`not taken: status ${response.status}`)
    // The other side reads it from elsewhere.
    return new URL(config.chatMediaHost + key, location.href).href
  } catch (error) {
    if (error instanceof GivenUp) throw error
    log('file not uploaded', error)
    throw new UserError(failureText(file))
  }
}

function failureText({ type }: File): string {
  if (type.startsWith('audio/')) return '发送语音消息出错，请刷新重试。'
  return `${type.startsWith('video/') ? '视频' : '图片'}上传失败，请稍后重试`
}
