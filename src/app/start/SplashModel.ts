import { apiGet, asObject } from '../../api'
import { GeneralWebPage } from '../../media/pages'
import { log } from '../../platform/log'
import { readStoredBool, writeStoredString } from '../../platform/stored'
import { homeTabs } from '../home/tabs'
import { openPage } from '../navigation/navigator'
import { PageModel } from '../navigation/Page'
import { HomePage } from '../pages'
import { navigateTo } from '../routes'
import { showConsentDialog } from './consentDialog'
import { hasConsent, runConsentGatedSetUp } from './deviceHeaders'
import { StartPageInfo } from './StartPageInfo'

const SHOWN_FOR = 5

/** The first page: asks for consent, may show a picture for some seconds, and gives way to the home shell. */
export class SplashModel extends PageModel {
  startPage?: StartPageInfo
  skipText = '跳过'
  private left = false
  private asked = false

  override start() {
    if (hasConsent()) this.continueWithConsent()
    else this.after(500, () => this.askForConsent())
  }

  skip() {
    if (hasConsent()) this.leave()
    else this.askForConsent()
  }

  openPicture() {
    const { url, isurl } = this.startPage ?? {}
    if (!url || isurl === '0') return
    this.leave()
    openPage(GeneralWebPage, { url, title: '' })
  }

  private async askForConsent() {
    if (this.asked) return
    this.asked = true
    await showConsentDialog()
    if (hasConsent()) this.continueWithConsent()
  }

  private async continueWithConsent() {
    runConsentGatedSetUp()
    fetchHomeShell()
    try {
      this.startPage = await loadStartPage()
    } catch (error) {
      log('no start page', error)
    }
    if (this.disposed) return
    if (!this.startPage) return this.leave()
    this.notify()
    this.after(1000, () =>
      this.startPage?.image ? this.countDown(SHOWN_FOR, this.showTimeLeft) : this.leave(),
    )
  }

  private readonly showTimeLeft = (seconds: number) => {
    if (seconds === 0) return this.leave()
    this.skipText = `${seconds}跳过`
    this.notify()
  }

  private leave() {
    if (this.left) return
    this.left = true
    log('start', readStoredBool('TreatMode') ? 'in treatment mode' : 'in normal mode')
    navigateTo('/home', { replace: this.page })
  }
}

async function loadStartPage(): Promise<StartPageInfo | undefined> {
  const { code, data } = await apiGet('user/user-statics/startpage-info', { type: 7 })
  const info = asObject(data)
  if (code !== 1 || !info || Object.keys(info).length === 0) return undefined
  const startPage = StartPageInfo.fromJson(info)
  writeStoredString('SPLASH', JSON.stringify(info))
  return startPage
}

/** The next page comes up at once when its code has been loaded meanwhile. */
function fetchHomeShell() {
  for (const { load } of [HomePage, homeTabs[0]!]) load().catch(() => log('home shell not fetched yet'))
}
