import { config } from '../../platform/config'
import { keptFiles } from '../../platform/files/keptFiles'
import { lookupText } from '../../platform/texts'
import { UserError } from '../../platform/UserError'

const FRESH = 10 * 86_400_000
/** The manual's place on its shelf, whatever address it comes from. */
const MANUAL = '/manual'

const shelf = keptFiles('manual')

/**
 * The manual that the phone keeps. After ten days it's fetched anew, if that works. While it comes from the network,
 * `onProgress` hears how many percent are there: 0 as long as nobody knows its size.
 */
export async function fetchManual(onProgress: (percent: number) => void): Promise<Blob> {
  const kept = await shelf.find(MANUAL)
  if (kept && Date.now() - kept.lastModified < FRESH) return kept
  onProgress(0)
  try {
    return await shelf.fetch(MANUAL, (signal) => fetch(config.manualUrl, { cache: 'no-cache', signal }), {
      check: checkPdf,
      onProgress: ({ received, total }) =>
        onProgress(total < received ? 0 : Math.round((received / total) * 100)),
    })
  } catch {
    if (kept) return kept
    throw new UserError(lookupText('wangluoqingqiucuowu'))
  }
}

/** For a manual that can't be read: the next one comes from the network. */
export const forgetManual = () => shelf.empty()

/** A PDF names itself at its beginning and ends with a mark. The login page of a public network does neither. */
async function checkPdf(file: Blob) {
  const [start, end] = await Promise.all([file.slice(0, 1024).text(), file.slice(-1024).text()])
  if (!start.includes('%PDF-') || !end.includes('%%EOF')) throw new TypeError('not a whole manual')
}
