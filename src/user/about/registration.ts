import { config } from '../../platform/config'
import { isChineseLocale } from '../../platform/texts'

/** What the app is called and who answers for it, as registered for its approval, in the user's language. */
export function registration() {
  return isChineseLocale()
    ? { name: config.softwareName, registrant: config.registrant, address: config.registrantAddress }
    : { name: config.softwareNameEn, registrant: config.registrantEn, address: config.registrantAddressEn }
}
