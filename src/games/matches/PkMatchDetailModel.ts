import { apiGet, apiPost, recordOf } from '../../api'
import { RespiratoryTestMenu } from '../../measure/pages'
import { openPage } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import { log } from '../../platform/log'
import { readStoredString, writeStoredString } from '../../platform/stored'
import { UserError } from '../../platform/UserError'
import { userCenter } from '../../session/UserCenterModel'
import { BaseModel } from '../../ui/BaseModel'
import { askUser, showAppDialog } from '../../ui/overlays/appDialog'
import { whileLoading } from '../../ui/overlays/loading'
import { showFailure, showToast } from '../../ui/overlays/toast'
import { RecordViewModel } from '../../ui/states/RecordViewModel'
import { PointsCentrePage } from '../pages'
import { sendForBeans } from '../shared/sendForBeans'
import { fetchPkConfig, isFull, isRunning, PkMatch } from './matchRecords'
import { pkResultKind } from './pkResultKind'
import { showMatchFull } from './showMatchFull'
import { showPkResult } from './showPkResult'

class Match extends RecordViewModel<PkMatch> {
  constructor(
    private readonly id: number,
    private readonly loaded: (match: PkMatch) => void,
  ) {
    super()
  }

  protected async loadData() {
    const match = recordOf(await apiGet('game/pk/info', { id: this.id }, { signal: this.signal }), PkMatch)
    this.loaded(match)
    return match
  }
}

/** Until the end of the match. It changes every second, unlike the rest of the page. */
class TimeLeft extends BaseModel {
  seconds = 0
  private stop?: () => void

  count(seconds: number, over: () => void) {
    this.stop?.()
    this.stop = this.countDown(seconds, (left) => {
      this.seconds = left
      this.notify()
      if (left === 0) over()
    })
  }
}

export class PkMatchDetailModel extends PageModel<{ id: number }> {
  readonly match = this.part(new Match(this.args.id, (match) => this.hasLoaded(match)))
  readonly timeLeft = this.part(new TimeLeft())
  /** The back end may take its time to end a match. It's asked for the end once. */
  private hasAskedForEnd = false

  override start() {
    this.match.load()
  }

  /** The result may have come while another page lay above this one. */
  override uncovered() {
    if (this.match.record) this.tellResult(this.match.record)
  }

  private hasLoaded(match: PkMatch) {
    if (match.seconds > 0) this.hasAskedForEnd = false
    this.timeLeft.count(match.seconds, () => {
      if (!isRunning(match) || this.hasAskedForEnd) return
      this.hasAskedForEnd = true
      this.match.refresh()
    })
    this.tellResult(match)
  }

  /** Once for each user and match. */
  private async tellResult({ status, is_join, user_id, player = [] }: PkMatch) {
    const userId = userCenter.currentUserId
    const told = `pk_${userId}_${this.args.id}`
    const own = player.find((one) => one.user_id === userId)
    const kind = own && pkResultKind(own)
    if (status !== 2 || is_join !== 1 || !kind || readStoredString(told)) return
    try {
      const { pk_initiator_get, pk_participant_get } = await fetchPkConfig(this.signal)
      if (!this.page.isCurrent || readStoredString(told)) return
      writeStoredString(told, '1')
      showPkResult(kind, own, user_id === userId ? pk_initiator_get : pk_participant_get)
      userCenter.refreshUserInfo()
    } catch (error) {
      // The next visit tells it.
      log('match result not told', error)
    }
  }

  readonly join = () =>
    this.once(async () => {
      // What was paid or earned elsewhere counts, and so does an earlier try whose answer was lost.
      const [hasMatch, hasUser] = await whileLoading(Promise.all([this.match.refresh(), userCenter.load()]))
      if (!hasMatch) return this.match.showErrorToast()
      if (!hasUser) return showFailure(new UserError())
      const { id } = this.args
      const match = this.match.record!
      const { bet = 0, is_join, status } = match
      if (is_join === 1 || status !== 1) return
      // What it would cost concerns nobody who can't join.
      if (isFull(match)) return showMatchFull()
      const isEnough = (userCenter.currentUser?.jifen ?? 0) >= bet
      const price = `参与此次活动需要消耗${bet}个呼吸豆`
      const agreed = await askUser(
        isEnough
          ? { message: `${price}\n确定要参加吗？`, cancelText: '取消', confirmText: '确定' }
          : { message: `${price}\n您的呼吸豆数量不够哦`, cancelText: '稍后参加', confirmText: '去赚呼吸豆' },
      )
      if (!agreed) return
      if (!isEnough) return openPage(PointsCentrePage)
      const reply = await sendForBeans(() => apiPost('game/pk/play', { id }))
      if (reply?.ok) showToast('活动参加成功')
      // Only then the page offers the test in place of joining.
      await whileLoading(this.match.refresh())
    })

  readonly takeTest = () =>
    this.once(async () => {
      const grade = await openPage(RespiratoryTestMenu, { forMatch: true })
      await whileLoading(this.match.refresh())
      // Only A to C count. Once the match has ended there's nothing more to win.
      if (!grade || grade <= 'C' || !isRunning(this.match.record!)) return
      showAppDialog({
        title: '呼吸测试等级为过低，成绩无效',
        message: '测试等级为A、B、C级时的数据为有效成绩',
        buttonMode: 1,
        confirmText: '请重新测试',
        closeBeforeConfirm: true,
        onConfirm: this.takeTest,
      })
    })
}
