import { config } from '../../platform/config'
import type { DownloadProgress } from '../../platform/files/download'
import { keptFiles } from '../../platform/files/keptFiles'
import { UserError } from '../../platform/UserError'
import { lookupText } from '../../ui/texts'

const FRESH = 10 * 86_400_000
/** The manual's place on its shelf, whatever address it comes from. */
const MANUAL = '/manual'

const shelf = keptFiles('manual')

/** The manual that the phone keeps. After ten days it's fetched anew, if that works. */
export async function fetchManual(onProgress: (progress: DownloadProgress) => void): Promise<Blob> {
  const kept = await shelf.find(MANUAL)
  if (kept && Date.now() - kept.lastModified < FRESH) return kept
  try {
    return await shelf.fetch(MANUAL, request, { onProgress })
  } catch {
    if (kept) return kept
    throw new UserError(lookupText('wangluoqingqiucuowu'))
  }
}

/** For a manual that can't be read: the next one comes from the network. */
export const forgetManual = () => shelf.empty()

async function request(signal: AbortSignal): Promise<Response> {
  const response = await fetch(config.manualUrl, { cache: 'no-cache', signal })
  // The login page of a public network answers in place of every address.
  if (response.headers.get('content-type')?.includes('html')) throw new TypeError('a web page, not a manual')
  return response
}
