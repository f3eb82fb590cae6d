import { apiGet, apiPost, asObject, responseDataList } from '../../api'
import { openPage } from '../../app/navigation/navigator'
import { PageModel } from '../../app/navigation/Page'
import { fetchDoctorDetail } from '../../care'
import { QuestionPaymentPage } from '../../care/pages'
import { askBeforeUnload } from '../../platform/askBeforeUnload'
import { hideKeyboard } from '../../platform/hideKeyboard'
import { log } from '../../platform/log'
import { writeStoredString } from '../../platform/stored'
import { UserError } from '../../platform/UserError'
import { decimalText } from '../../ui/decimalText'
import { askUser } from '../../ui/overlays/appDialog'
import { showEarnedPoints } from '../../ui/overlays/earnedPoints'
import { whileLoading } from '../../ui/overlays/loading'
import { showFailure, showToast } from '../../ui/overlays/toast'
import type { AskQuestionArgs } from '../pages'
import { uploadPostImages } from '../publish/uploadPostImages'
import { agreeToAsk, askWhetherAnonymous } from './askDialogs'
import { fetchQuestion } from './fetchQuestion'
import {
  type QuestionForm,
  questionBody,
  questionProblem,
  type RewardChoice,
  rewardChoices,
} from './QuestionForm'

type Entries = Omit<QuestionForm, 'tribeId' | 'doctorId' | 'anonymous' | 'images'>

const blank: Entries = { title: '', text: '', age: '', sex: 1, visible: 2, reward: 0 }

export class AskQuestionModel extends PageModel<AskQuestionArgs> {
  pictures: readonly File[] = []
  rewards: readonly RewardChoice[] = []
  lacksRewards = false
  /** What was asked before. It may arrive after the user has begun to write. */
  private earlier: Partial<Entries> = {}
  private entered: Partial<Entries> = {}
  private tribeId = 0

  override start() {
    this.own(askBeforeUnload(() => this.isBegun))
    this.loadRewards()
    this.loadTribe().catch((error) => log('tribe not found', error))
    if (this.args.oldQuestionId) this.takeOver(this.args.oldQuestionId).catch(showFailure)
  }

  get entries(): Entries {
    return { ...blank, ...this.earlier, ...this.entered }
  }

  set(entered: Partial<Entries>) {
    this.entered = { ...this.entered, ...entered }
    this.notify()
  }

  choosePictures(pictures: readonly File[]) {
    this.pictures = pictures
    this.notify()
  }

  override get isBegun(): boolean {
    const { title, text, age } = this.entered
    return Boolean(title || text || age || this.pictures.length)
  }

  async loadRewards() {
    this.lacksRewards = false
    this.notify()
    const reply = await apiGet('tribe/question/rewardlist', undefined, { signal: this.signal })
    this.lacksRewards = !reply.ok
    if (reply.ok) this.rewards = rewardChoices(responseDataList(reply))
    this.notify()
  }

  private async loadTribe() {
    const { tribe } = await fetchDoctorDetail(this.args.doctorId, this.signal)
    this.tribeId = tribe?.id ?? 0
  }

  private async takeOver(id: string) {
    const { age, sex, visible, content } = await fetchQuestion(id, this.signal)
    this.earlier = {
      title: content?.title ?? '',
      text: content?.fulltext ?? '',
      age: age === undefined ? '' : String(age),
      ...(sex !== undefined && { sex }),
      ...(visible !== undefined && { visible }),
    }
    this.notify()
  }

  ask() {
    return this.once(async () => {
      hideKeyboard()
      if (!(await agreeToAsk())) return
      writeStoredString('wdxy', '1')
      const anonymous = await askWhetherAnonymous()
      if (anonymous !== undefined) await this.send(anonymous)
    })
  }

  private async send(anonymous: boolean) {
    const form = {
      ...this.entries,
      doctorId: this.args.doctorId,
      tribeId: this.tribeId,
      anonymous,
      images: [],
    }
    const problem = questionProblem(form)
    if (problem) return showToast(problem)
    try {
      // Without its tribe nobody would ever see the question, and it may be a paid one.
      if (!form.tribeId) form.tribeId = await whileLoading(this.findTribe())
    } catch (error) {
      return showFailure(error)
    }
    const images = await uploadPostImages(this.pictures, this.signal)
    if (!images) return
    // Once it's on its way there's no going back: who then changed a word would have asked twice.
    const reply = await whileLoading(apiPost('tribe/question/add', questionBody({ ...form, images })), {
      text: '上传中...',
      showText: true,
      autoClose: false,
      allowBack: false,
    })
    if (!reply.ok) return showToast(reply.errorMsg || '操作失败')
    showEarnedPoints(reply, '提问完成', 2)
    showToast('保存成功')
    if (form.reward === 0) return this.close()
    const orderNo = String(asObject(reply.data)?.order_no ?? '')
    openPage(
      QuestionPaymentPage,
      { orderNo, tribeId: form.tribeId, total: decimalText(form.reward), service: 0 },
      { replace: this.page },
    )
  }

  private async findTribe(): Promise<number> {
    await this.loadTribe()
    if (!this.tribeId) throw new UserError('该医生暂未开通部落，无法提问')
    return this.tribeId
  }

  override back() {
    if (!this.isBegun) return this.close()
    this.once(async () => {
      if (await askUser({ title: '提示', message: '是否退出当前页面' })) this.close()
    })
  }
}
