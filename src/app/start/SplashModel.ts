import { apiGet, asObject } from '../../api'
import { GeneralWebPage } from '../../media/pages'
import { log } from '../../platform/log'
import { readStoredBool, writeStoredString } from '../../platform/stored'
import { openPage } from '../navigation/navigator'
import { PageModel } from '../navigation/Page'
import { navigateTo } from '../routes'
import { showConsentDialog } from './consentDialog'
import { hasConsent, runConsentGatedSetUp } from './deviceHeaders'
import { StartPageInfo } from './StartPageInfo'

const COUNTDOWN = 5

/** The first page: asks for consent, may show a picture for some seconds, and gives way to the home shell. */
export class SplashModel extends PageModel {
  startPage?: StartPageInfo
  skipText = '跳过'
  private left = false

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
    await showConsentDialog()
    if (hasConsent()) this.continueWithConsent()
  }

  private async continueWithConsent() {
    runConsentGatedSetUp()
    const result = await apiGet('user/user-statics/startpage-info', { type: 7 })
    const data = asObject(result.data)
    if (this.disposed) return
    if (result.code !== 1 || !data || Object.keys(data).length === 0) return this.leave()
    this.startPage = StartPageInfo.fromJson(data)
    writeStoredString('SPLASH', JSON.stringify(data))
    this.notify()
    this.after(1000, () => (this.startPage?.image ? this.countDown(COUNTDOWN) : this.leave()))
  }

  private countDown(seconds: number) {
    if (seconds === 0) return this.leave()
    this.skipText = `${seconds}跳过`
    this.notify()
    this.after(1000, () => this.countDown(seconds - 1))
  }

  private leave() {
    if (this.left) return
    this.left = true
    log('start', readStoredBool('TreatMode') ? 'in treatment mode' : 'in normal mode')
    navigateTo('/home', { replace: true })
  }
}
