import { LoginPage } from '../../navigation/appPages'
import { forgetLink } from '../../navigation/followedLink'
import { afterMeasuring, askBeforeLeaving, letNextBackLeave, openPage } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import type { TabModel } from '../../navigation/tabModule'
import { log } from '../../platform/log'
import { painted } from '../../platform/painted'
import { readStoredBool, writeStoredBool } from '../../platform/stored'
import { onVisibilityChange } from '../../platform/visibility'
import {
  ChangeTabBarToHomePageEvent,
  HideKeyboardEvent,
  HomeTab,
  HomeTabSelectedEvent,
  UserInfoRefreshEvent,
} from '../../session/events'
import { ensureLoggedIn, isLoggedIn, loadHomeState, logoutAfterLongBackground } from '../../session/session'
import { userCenter } from '../../session/UserCenterModel'
import { unreadMessages } from '../../session/unreadMessages'
import { fireEvent } from '../../ui/events'
import { showToast } from '../../ui/overlays/toast'
import type { Shown } from '../../ui/shown'
import { checkRunEnvironment } from '../../user/environment'
import { AccountSettingsPage } from '../../user/pages'
import { homeTabs } from './homeTabs'

const SECOND_PRESS = 2_000
const LONG_BACKGROUND = 30 * 60_000

/** The shell with the four tabs: the page that the user lives in. */
export class HomeModel extends PageModel<{ tab: number }> {
  tab = this.args.tab
  /** The tabs seen so far; they stay alive beside each other. */
  readonly tabs: (Shown<TabModel> | 'failed' | undefined)[] = homeTabs.map(() => undefined)
  private hiddenSince?: number
  private hearsLinks = false

  override start() {
    askBeforeLeaving(true)
    this.own(() => askBeforeLeaving(false))
    this.on(ChangeTabBarToHomePageEvent, ({ tab }) => this.selectTab(tab))
    this.own(onVisibilityChange((hidden) => this.visibilityChanged(hidden)))
    this.fill()
  }

  /** Slow phones show the tabs first, then what the first one holds, and ask for data after that. */
  private async fill() {
    // Who has to log in is interested in nothing else: what that page needs comes first.
    if (!ensureLoggedIn()) await LoginPage.load().catch(() => {})
    await painted()
    if (this.disposed) return
    await this.openTab(this.tab)
    this.loadUser()
    this.welcomeNewUser()
    checkRunEnvironment('home')
    this.hearNews()
  }

  /** A link may have led to the app: where the files for it haven't arrived, whoever tries a tab again gets there as well. */
  private async hearNews() {
    const links = await import('../links').catch((error) => log('links failed to load', error))
    if (!links || this.disposed) return
    if (!this.hearsLinks) links.startLinkListening()
    this.hearsLinks = true
    unreadMessages.load()
    links.announceNews(this.signal)
  }

  /** What was read on the pages above counts no longer. Where a link led, the user has been, or doesn't want to go. */
  override uncovered() {
    unreadMessages.load()
    this.after(0, () => {
      if (this.page.isCurrent) forgetLink()
    })
  }

  selectTab(tab: number) {
    const left = this.tab
    this.tab = tab
    this.notify()
    this.openTab(tab)
    if (!this.hearsLinks) this.hearNews()
    fireEvent(new HomeTabSelectedEvent(tab))
    if (tab === HomeTab.mine) fireEvent(new UserInfoRefreshEvent())
    if (left === HomeTab.history || left === HomeTab.mine) fireEvent(new HideKeyboardEvent())
  }

  /** The first press only says so; the next one is the browser's and goes out of the app. */
  override back() {
    showToast('再按一次退出')
    letNextBackLeave(SECOND_PRESS)
  }

  private async openTab(at: number) {
    const module = await homeTabs[at]!.load().catch((error) => log('tab failed to open', error))
    if (typeof this.tabs[at] === 'object' || this.disposed) return
    if (module) {
      const tab = module.default()
      this.tabs[at] = tab
      this.part(tab.model).start()
    } else {
      this.tabs[at] = 'failed'
    }
    this.notify()
  }

  private async loadUser() {
    if (userCenter.currentUser) return
    await Promise.all([userCenter.refreshUserInfo(), loadHomeState()])
  }

  /** Whoever has just got an account looks at it once. */
  private welcomeNewUser() {
    if (!isLoggedIn() || !readStoredBool('newregist')) return
    writeStoredBool('newregist', false)
    openPage(AccountSettingsPage, { returnAfterSave: true })
  }

  /** Timers stand still in the background, so the clock tells how long the app was away. */
  private visibilityChanged(hidden: boolean) {
    if (hidden) {
      this.hiddenSince ??= Date.now()
      return
    }
    const away = Date.now() - (this.hiddenSince ?? Date.now())
    this.hiddenSince = undefined
    if (away >= LONG_BACKGROUND && isLoggedIn()) return afterMeasuring(logoutAfterLongBackground)
    this.hearNews()
  }
}
