import { apiPost, asObject, LOCAL_FAILURE } from '../../api'
import { toInteger } from '../../api/read'
import { isDevicePromptSoundOn, setDevicePromptSound, speak, stopSpeaking } from '../../media/speech'
import { openPage } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import { userCenter } from '../../session/UserCenterModel'
import { PointsGoodsListPage, ShopHomePage } from '../../shop/pages'
import { whileLoading } from '../../ui/overlays/loading'
import { showTrialDone } from './showTrialDone'
import { TreeMotion } from './TreeMotion'

const PROMPT = '对着麦克风吹气'

/** The tree sways by itself: the trial only shows what the game is like, and nobody listens to the microphone. */
export class MicrophoneTreeModel extends PageModel {
  readonly motion = new TreeMotion()
  isCovered = false

  override start() {
    this.follow(userCenter)
    this.own(stopSpeaking)
    // Once the page has slid in.
    this.after(400, () => this.motion.shake())
    if (this.hasSound) speak(PROMPT)
  }

  override covered() {
    this.isCovered = true
    stopSpeaking()
    this.notify()
  }

  override uncovered() {
    this.isCovered = false
    this.notify()
  }

  get hasSound(): boolean {
    return isDevicePromptSoundOn()
  }

  toggleSound() {
    setDevicePromptSound(!this.hasSound)
    if (!this.hasSound) stopSpeaking()
    this.notify()
  }

  openShop() {
    openPage(PointsGoodsListPage, undefined, { replace: this.page })
  }

  /** Who may shop gets beans for the trial, and hears of the trainers, before they leave. */
  override back() {
    if (userCenter.mayShop) this.once(() => this.reward())
    else this.close()
  }

  private async reward() {
    // Whoever doesn't want to wait for it leaves, and so does who can't be told.
    const beans = await whileLoading(earnBeans()).catch(() => undefined)
    if (beans === undefined) return this.close()
    showTrialDone({
      beans,
      onClose: this.close,
      onShowTrainers: () => openPage(ShopHomePage, { isJump: 1 }, { replace: this.page }),
    })
  }
}

/** How many beans the trial has earned. Nothing where the answer was lost: they may be paid all the same. */
async function earnBeans(): Promise<number | undefined> {
  const { ok, code, data } = await apiPost('breath/mike/addintrgral', { type: 3 })
  userCenter.refreshUserInfo()
  if (code === LOCAL_FAILURE) return undefined
  return (ok && toInteger(asObject(data)?.jifen)) || 0
}
