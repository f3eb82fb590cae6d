import { apiGet, apiPost, asObject } from '../../api'
import { toInteger } from '../../api/read'
import { TrainingSetupScreen } from '../../measure/pages'
import { GuardedPageModel } from '../../navigation/GuardedPageModel'
import { openPage } from '../../navigation/navigator'
import { localDate } from '../../platform/dates'
import { onNewDay } from '../../platform/onNewDay'
import { currentPatient, patients } from '../../session/patients'
import { whileLoading } from '../../ui/overlays/loading'
import { showToast } from '../../ui/overlays/toast'
import { PlanChangedEvent } from './PlanChangedEvent'
import { PlanOfDay } from './PlanOfDay'
import { type PlanRecord, PlanType } from './PlanRecord'
import {
  EditPlanPage,
  MeditationPage,
  PlanCheckInPage,
  PlanIntroPage,
  SleepAidBreathingPage,
  WeeklyReportPage,
} from './pages'
import { checkInTime } from './planRules'
import { meditation, openExplanation, type Relaxation, sleepAid } from './relax/relaxations'
import { showInvitation } from './showInvitation'
import { tellWhereRemindersCome } from './tellWhereRemindersCome'

export class PlanHomeModel extends GuardedPageModel<{ hasWeeklyReport: boolean }> {
  /** The day that is looked at. */
  shown = this.part(new PlanOfDay(currentPatient()?.id))
  suggestion = ''

  override get isBegun(): boolean {
    return this.suggestion.trim() !== ''
  }

  override start() {
    super.start()
    const texts = () => ({ suggestion: this.suggestion })
    this.keepTexts('suggestion', texts, ({ suggestion = '' }) => this.write(suggestion))
    this.follow(patients, () => {
      const id = currentPatient()?.id
      if (id && id !== this.shown.patientId) this.show(new PlanOfDay(id))
    })
    this.own(onNewDay(() => this.page.isCurrent && this.refresh()))
    this.on(PlanChangedEvent, () => this.refresh())
    this.shown.load()
  }

  override uncovered() {
    if (this.shown.today !== localDate()) this.refresh()
  }

  choose(day: string) {
    this.show(new PlanOfDay(this.shown.patientId, day, this.shown.week))
  }

  /** What is still loading for another day or person is given up. */
  private show(plan: PlanOfDay) {
    this.shown.dispose()
    this.shown = this.part(plan)
    this.notify()
    plan.load()
  }

  /** Whoever looked at today sees the new day after midnight. */
  private refresh() {
    const { day, today } = this.shown
    if (day === today && today !== localDate()) this.choose(localDate())
    else this.shown.refresh()
  }

  /** Only today's tasks can be opened, and those of the day before to check in late. */
  openTask(task: PlanRecord) {
    const time = checkInTime(this.shown.day)
    if (!time) return
    const { plan_type: type, plan_name: name = '' } = task.setting ?? {}
    const isNew = task.params?.first_open === 1
    if (type === PlanType.training && time === 'late' && !isNew) showToast(`${name}不能进行补签`)
    else return this.open(() => this.openPageOf(task))
  }

  private async openPageOf(task: PlanRecord) {
    const day = { record: task, planDate: this.shown.day }
    switch (task.setting?.plan_type) {
      case PlanType.training: {
        const intro = { ...day, title: '呼吸训练', actionText: '连接设备使用' }
        const goesOn = task.params?.first_open !== 1 || (await openPage(PlanIntroPage, intro)) === 'training'
        return goesOn && openPage(TrainingSetupScreen, { purpose: 'train' })
      }
      case PlanType.exerciseVideo:
        return openPage(PlanIntroPage, { ...day, title: '八段锦', actionText: '训练完成' })
      case PlanType.sleepAid:
        return (await this.explain(sleepAid)) && openPage(SleepAidBreathingPage, day)
      case PlanType.meditation:
        return (await this.explain(meditation)) && openPage(MeditationPage)
      default:
        return openPage(PlanCheckInPage, day)
    }
  }

  /** Shows the explanation where the back end asks for it, and answers whether the person wants to go on. */
  private async explain(relaxation: Relaxation): Promise<boolean> {
    const query = { jzrid: this.shown.patientId, plan_type: relaxation.planType }
    const reply = await whileLoading(apiGet('plan/user/isalert', query, { signal: this.signal }))
    if (toInteger(asObject(reply.data)?.is_alert) !== 1) return true
    return !!(await openExplanation(relaxation))
  }

  editPlan() {
    return this.open(() => openPage(EditPlanPage))
  }

  /** What is done on the other page shows on this one. */
  private open(open: () => Promise<unknown>) {
    return this.once(async () => {
      await open()
      this.refresh()
    })
  }

  openWeeklyReport() {
    return this.once(() => openPage(WeeklyReportPage))
  }

  invite() {
    return this.once(showInvitation)
  }

  /** The switch moves at once, and back where the back end refuses, even if nobody waits for that any more. */
  async switchReminders(isOn: boolean) {
    const { shown } = this
    const { tasks } = shown.record!
    const before = tasks.main_remind_status
    const set = (status?: number) => {
      tasks.main_remind_status = status
      shown.notify()
    }
    const daily_reminder_status = isOn ? 1 : 2
    set(daily_reminder_status)
    const reply = await this.sendOnce({ jzrid: shown.patientId, daily_reminder_status }, async (body) => {
      const reply = await apiPost('plan/user/switchremind', body)
      // What was asked for earlier would switch them back.
      if (reply.ok) shown.refresh()
      else set(before)
      return reply
    })
    if (!reply.ok) showToast(reply.errorMsg || '出错了')
    else if (isOn) tellWhereRemindersCome()
  }

  write(suggestion: string) {
    this.suggestion = suggestion
    this.notify()
  }

  async sendSuggestion() {
    const content = this.suggestion.trim()
    if (!content) return showToast('您的想法或建议')
    const reply = await this.sendOnce({ jzrid: this.shown.patientId, content }, (body) =>
      apiPost('plan/leavemessage', body),
    )
    if (!reply.ok) return showToast(reply.errorMsg || '出错了')
    this.write('')
    showToast('发送成功')
  }
}
