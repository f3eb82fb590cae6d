import { compareVersions } from '../../platform/version'
import { ensureLoggedIn } from '../session'
import { showEnvironmentFailureDialog, showSoftwareInfoDialog } from './environmentDialogs'

const OLDEST_ANDROID = '11'

interface UserAgentData {
  platform: string
  getHighEntropyValues(names: string[]): Promise<{ platformVersion?: string }>
}

/**
 * The app is approved for certain versions of the system only: an older one ends it, the others show what software
 * this is. A browser that doesn't tell its system gets neither.
 */
export async function checkRunEnvironment(page: 'home' | 'login') {
  if (page === 'home' && !ensureLoggedIn()) return
  const version = await androidVersion()
  if (!version) return
  if (compareVersions(version, OLDEST_ANDROID) < 0) showEnvironmentFailureDialog(page)
  else showSoftwareInfoDialog(page)
}

/** The browser's own text says "Android 10" on every new phone; only this answer is true. */
async function androidVersion(): Promise<string | undefined> {
  const { userAgentData } = navigator as { userAgentData?: UserAgentData }
  if (userAgentData?.platform !== 'Android') return undefined
  try {
    return (await userAgentData.getHighEntropyValues(['platformVersion'])).platformVersion
  } catch {
    return undefined
  }
}
