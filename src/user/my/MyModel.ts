import { AdviserServiceOrdersPage, MyConsultationsPage } from '../../care/pages'
import { DeviceBindPage } from '../../device/pages'
import { TutorialVideosPage } from '../../health/prescription/pages'
import { MessageCentrePage } from '../../navigation/appPages'
import { openPage } from '../../navigation/navigator'
import { log } from '../../platform/log'
import { lookForUpdate, updateReady } from '../../platform/offline/appUpdate'
import { lookupText } from '../../platform/texts'
import { UserInfoRefreshEvent } from '../../session/events'
import { patients } from '../../session/patients'
import { ensureLoggedIn, isLoggedIn } from '../../session/session'
import { userCenter } from '../../session/UserCenterModel'
import { unreadMessages } from '../../session/unreadMessages'
import { BaseModel } from '../../ui/BaseModel'
import { whileLoading } from '../../ui/overlays/loading'
import { showToast } from '../../ui/overlays/toast'
import { AccountInfoPage } from '../pages'
import { changePassword } from '../settings/changePassword'
import { checkAppUpdateAvailable } from './checkAppUpdateAvailable'
import { startUpdate } from './startUpdate'

/** The user's own tab: who is measured, the way to persons, devices and password, and the app itself. */
export class MyModel extends BaseModel {
  private newerVersionKnown = false

  start() {
    this.on(UserInfoRefreshEvent, () => this.load())
    this.follow(updateReady)
    this.load()
    this.checkForUpdate()
  }

  /** Loads the user and their persons anew; answers whether that worked. */
  async load(): Promise<boolean> {
    if (!isLoggedIn()) return true
    unreadMessages.load()
    if (await userCenter.load()) return patients.load()
    showToast('获取用户信息失败，请重新登录')
    return false
  }

  get hasUpdate(): boolean {
    return this.newerVersionKnown || updateReady.current()
  }

  private async checkForUpdate() {
    this.newerVersionKnown = await checkAppUpdateAvailable()
    this.notify()
  }

  /** The back end may know of a version that isn't to be had here yet. */
  async update() {
    const found = await whileLoading(() => lookForUpdate().catch((error) => log('no update found', error)))
    if (found) return startUpdate()
    if (found === undefined) return showToast(lookupText('wangluoqingqiucuowu'))
    this.newerVersionKnown = false
    this.notify()
    showToast(lookupText('zuixinbanben'))
  }

  async openPersons() {
    if (!ensureLoggedIn()) return
    await openPage(AccountInfoPage)
    await patients.load()
  }

  openDevices() {
    if (ensureLoggedIn()) openPage(DeviceBindPage)
  }

  openTutorials() {
    if (ensureLoggedIn()) openPage(TutorialVideosPage)
  }

  openConsultations() {
    if (ensureLoggedIn()) openPage(MyConsultationsPage, { tab: 0 })
  }

  openServiceOrders() {
    if (ensureLoggedIn()) openPage(AdviserServiceOrdersPage, { tab: 0 })
  }

  openMessages() {
    if (ensureLoggedIn()) openPage(MessageCentrePage)
  }

  changePassword() {
    if (ensureLoggedIn()) changePassword(userCenter.currentUser?.username)
  }
}
