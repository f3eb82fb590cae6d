/*
 * Posts a text to the speech service and turns the answer into a Blob for TextSpeaker to keep and
 * play. A failed request, an error status and an answer that isn't audio are logged and end as
 * undefined, so callers check for a missing recording.
 */
import { requestHeaders } from '../../api'
import { config } from '../../platform/config'
import { log } from '../../platform/log'
import { readStoredString } from '../../platform/stored'

const TIMEOUT = 30_000

/** Has the speech service read a text aloud. Answers the recording, or none when there is none to be had. */
export async function synthesizeSpeech(text: string): Promise<Blob | undefined> {
  const body = {
    text,
    voice: 'a10plus',
    account: readStoredString('username'),
    ctype: 'app',
    consultant_id: '0',
  }
  try {
    const response = await fetch(`${config.speechHost}tts/tts`, {
      method: 'POST',
      headers: { ...requestHeaders(), 'content-type': 'application/json' },
      body: JSON.stringify(body),
      signal: AbortSignal.timeout(TIMEOUT),
    })
    if (!response.ok) throw new Error(`HTTP ${response.status}`)
    const type = response.headers.get('content-type')
    // An answer without a content type counts as audio. The await keeps a broken download inside
    // the try.
    if (type === null || /audio\/|application\/octet-stream/.test(type)) return await response.blob()
    log('speech service sent no audio', type, await response.text())
  } catch (error) {
    log('speech service failed', text, error)
  }
  return undefined
}
