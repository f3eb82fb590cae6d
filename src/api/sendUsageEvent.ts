import { config } from '../platform/config'
import { hasConsent } from './consent'
import { readUserId } from './identity'

/** Counts the use of a feature, if a collector is configured and the user has agreed. */
export function sendUsageEvent(name: string) {
  if (!config.statisticsUrl || !hasConsent()) return
  const event = { keys: config.statisticsKeys, name, attributes: { userid: String(readUserId()) } }
  navigator.sendBeacon(config.statisticsUrl, JSON.stringify(event))
}
