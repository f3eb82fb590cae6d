import { hasConsent } from '../../api/consent'
import { runConsentGatedSetUp } from '../../api/deviceHeaders'
import { HomePage } from '../../navigation/appPages'
import { currentPage, openPage } from '../../navigation/navigator'
import { log } from '../../platform/log'
import { painted } from '../../platform/painted'
import { readStoredBool } from '../../platform/stored'
import { SplashPage } from '../pages'
import { fetchStartPage, hadStartPicture } from './StartPageInfo'

/** The home shell comes at once, unless the splash has something to ask or, as at the last start, something to show. */
export function openFirstPage() {
  log('start', readStoredBool('TreatMode') ? 'in treatment mode' : 'in normal mode')
  if (!hasConsent() || hadStartPicture()) {
    openPage(SplashPage)
    return
  }
  runConsentGatedSetUp()
  openPage(HomePage, { tab: 0 })
  showNewPicture()
}

/** A picture that wasn't there at the last start comes above the home shell, if the user hasn't gone on from there. */
async function showNewPicture() {
  const home = currentPage()
  await painted()
  const startPage = await fetchStartPage()
  if (startPage?.image && currentPage() === home) openPage(SplashPage, startPage)
}
