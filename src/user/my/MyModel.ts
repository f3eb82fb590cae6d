import { UserInfoRefreshEvent } from '../../app/events'
import { measuredPersons } from '../../app/measuredPersons'
import { openPage } from '../../app/navigation/navigator'
import { ensureLoggedIn, isLoggedIn } from '../../app/session'
import { startUpdate } from '../../app/startUpdate'
import { userCenter } from '../../app/UserCenterModel'
import { unreadMessages } from '../../app/unreadMessages'
import { AdviserServiceOrdersPage, MyConsultationsPage } from '../../care/pages'
import { DeviceBindPage } from '../../device/pages'
import { TutorialVideosPage } from '../../health/prescription/pages'
import { log } from '../../platform/log'
import { lookForUpdate, updateReady } from '../../platform/offline/appUpdate'
import { BaseModel } from '../../ui/BaseModel'
import { whileLoading } from '../../ui/overlays/loading'
import { showToast } from '../../ui/overlays/toast'
import { lookupText } from '../../ui/texts'
import { AccountInfoPage, MessageCentrePage } from '../pages'
import { changePassword } from '../settings/changePassword'
import { checkAppUpdateAvailable } from './appUpdate'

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
    if (await userCenter.load()) return measuredPersons.load()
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
    await measuredPersons.load()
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
