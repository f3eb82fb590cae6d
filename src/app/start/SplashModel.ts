import { hasConsent } from '../../api/consent'
import { runConsentGatedSetUp } from '../../api/deviceHeaders'
import { GeneralWebPage } from '../../media/pages'
import { HomePage } from '../../navigation/appPages'
import { openPage } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import { fetchStartPage, type StartPageInfo } from './StartPageInfo'
import { showConsentDialog } from './showConsentDialog'

const SHOWN_FOR = 5

/**
 * Asks for consent at the first start, and shows a picture for some seconds when there is one. Then it gives way to the home
 * shell, or to what lies beneath it already.
 */
export class SplashModel extends PageModel<StartPageInfo | undefined> {
  startPage = this.args
  skipText = '跳过'
  private asked = false

  override start() {
    if (this.startPage) this.showPicture()
    else if (hasConsent()) this.continueWithConsent()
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
    await runConsentGatedSetUp()
    this.startPage = await fetchStartPage()
    if (this.startPage) this.showPicture()
    else this.leave()
  }

  private showPicture() {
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
    if (this.page.isFirst) openPage(HomePage, { tab: 0 }, { replace: this.page })
    else this.close()
  }
}
