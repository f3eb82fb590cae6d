import { apiGet, apiPost, asObject, LOCAL_FAILURE, recordsOf } from '../../api'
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
import { type AskQuestionArgs, MyQuestionsPage } from '../pages'
import { uploadPostImages } from '../publish/uploadPostImages'
import { agreeToAsk, askWhetherAnonymous } from './askDialogs'
import { fetchQuestion } from './fetchQuestion'
import { fetchQuestions, QuestionType } from './MyQuestionListModel'
import {
  type QuestionForm,
  questionBody,
  questionProblem,
  type RewardChoice,
  RewardOption,
  rewardChoices,
} from './QuestionForm'
import { QuestionState, questionState } from './questionState'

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
  /** Nobody knows what has become of the last try. */
  private mayHaveArrived = false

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
    try {
      this.rewards = rewardChoices(recordsOf(reply, RewardOption))
    } catch (error) {
      log('no rewards', error)
      this.lacksRewards = true
    }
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
    const orderNo = await whileLoading(this.post({ ...form, images }), {
      text: '上传中...',
      showText: true,
      autoClose: false,
      allowBack: false,
    }).catch(showFailure)
    if (orderNo === undefined) return
    showToast('保存成功')
    const { tribeId, reward } = form
    const replace = { replace: this.page }
    if (reward === 0) this.close()
    else if (orderNo)
      openPage(QuestionPaymentPage, { orderNo, tribeId, total: decimalText(reward), service: 0 }, replace)
    // It can be paid from there as well.
    else openPage(MyQuestionsPage, { tribeId: String(tribeId), index: 0 }, replace)
  }

  /**
   * Answers the number of the order to pay, if there is one. Where the answer was lost on its way, the user's questions tell
   * whether this one has arrived, so that nobody asks it twice.
   */
  private async post(form: QuestionForm): Promise<string> {
    const earlier = this.mayHaveArrived && (await this.findAsked(form))
    if (earlier) return earlier.order_no ?? ''
    const reply = await apiPost('tribe/question/add', questionBody(form))
    this.mayHaveArrived = reply.code === LOCAL_FAILURE
    const asked = this.mayHaveArrived && (await this.findAsked(form).catch(() => undefined))
    if (asked) return asked.order_no ?? ''
    const order = asObject(reply.orThrow('操作失败'))
    showEarnedPoints(reply, '提问完成', 2)
    return String(order?.order_no ?? '')
  }

  private async findAsked({ tribeId, title, text, reward }: QuestionForm) {
    const questions = await fetchQuestions({
      tribeId: String(tribeId),
      type: QuestionType.waiting,
      isUser: true,
    })
    return questions.find(
      (question) =>
        isOpen(questionState(question, 'list')) &&
        question.content?.title === title &&
        question.content.fulltext === text &&
        (question.reward ?? 0) === reward,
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

/** An older one with the same text may have expired, and be asked again for that. */
const isOpen = (state: number) => state === QuestionState.unpaid || state === QuestionState.waiting
