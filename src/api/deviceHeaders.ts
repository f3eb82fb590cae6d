import { androidVersion, sdkLevel } from '../platform/androidVersion'
import { config } from '../platform/config'
import { log } from '../platform/log'
import { readStoredString, writeStoredString } from '../platform/stored'
import { hasConsent } from './consent'
import { addRequestHeaders } from './request'

/** None until the browser has told it, and for good where it doesn't. */
let systemVersion: string | undefined

/** What requests tell about the device. Nothing before the user has agreed. */
export function deviceHeaders(): Record<string, string> {
  if (!hasConsent()) return {}
  return {
    'Build-Number': config.buildNumber,
    'App-Ver': `v${config.version}`,
    'Os-Type': 'Android',
    Accept: 'application/json, */*; q=0.01',
    'Device-Env': 'prod',
    'App-Channel': 'qzvn',
    ...(systemVersion && { 'Os-Version': String(sdkLevel(systemVersion)) }),
    'Device-Id': deviceId(),
  }
}

/** What may start only with the user's consent. */
export async function runConsentGatedSetUp() {
  addRequestHeaders(deviceHeaders())
  // Measurements that couldn't be uploaded lie on the phone: ask the browser not to clear them.
  navigator.storage?.persist?.().catch((error) => log('storage may be cleared', error))
  systemVersion = await androidVersion()
  addRequestHeaders(deviceHeaders())
}

/** A random id of this installation: a browser doesn't give away the device's own. */
function deviceId(): string {
  const known = readStoredString('deviceId')
  if (known) return known
  const id = crypto.randomUUID()
  writeStoredString('deviceId', id)
  return id
}
