/*
 * Lets a user write a question to a doctor and sends it. What is shown is put together from blank
 * values, an earlier question and what was entered, the later covering the earlier. `ask` goes
 * through agreement, anonymity, checks, tribe and pictures in this order before the sender posts
 * the question, and then leads to the payment, to the user's questions or out of the page. The
 * sender's memory of a lost try is kept with the texts.
 */
import { apiGet, asObject, recordsOf } from '../../api'
import { fetchDoctorDetail } from '../../care'
import { QuestionPaymentPage } from '../../care/pages'
import { GuardedPageModel } from '../../navigation/GuardedPageModel'
import { openPage } from '../../navigation/navigator'
import { hideKeyboard } from '../../platform/hideKeyboard'
import { log } from '../../platform/log'
import { writeStoredString } from '../../platform/stored'
import { UserError } from '../../platform/UserError'
import { showAppDialog } from '../../ui/overlays/appDialog'
import { uploading, whileLoading } from '../../ui/overlays/loading'
import { sendForGood } from '../../ui/overlays/sendForGood'
import { showFailure, showToast } from '../../ui/overlays/toast'
import { decimalText } from '../../ui/texts/decimalText'
import { type AskQuestionArgs, MyQuestionsPage } from '../pages'
import { uploadPostImages } from '../publish/uploadPostImages'
import { acceptsQuestionRules } from './acceptsQuestionRules'
import { chooseAnonymity } from './chooseAnonymity'
import { fetchQuestion } from './fetchQuestion'
import {
  type QuestionForm,
  questionProblem,
  type RewardChoice,
  RewardOption,
  rewardChoices,
} from './QuestionForm'
import { QuestionSender } from './QuestionSender'
import { showNotOpen } from './showNotOpen'

/**
 * Left out is what the user doesn't type here: the ids, the anonymity chosen on sending, and the
 * pictures, which are kept as files until then.
 */
type Entries = Omit<QuestionForm, 'tribeId' | 'doctorId' | 'anonymous' | 'images'>

/** "service_status" of a tribe whose doctor takes questions. */
const OPEN = 1

const blank: Entries = { title: '', text: '', age: '', sex: 1, visible: 2, reward: 0 }

export class AskQuestionModel extends GuardedPageModel<AskQuestionArgs> {
  pictures: readonly File[] = []
  rewards: readonly RewardChoice[] = []
  lacksRewards = false
  /** What was asked before. It may arrive after the user has begun to write. */
  private earlier: Partial<Entries> = {}
  private entered: Partial<Entries> = {}
  /**
   * 0 until it's known.
   */
  private tribeId = 0
  /** The doctor has said that they take no questions. */
  private isRefused = false
  /**
   * One for the whole life of the page, so that a second `ask` still knows of the try before it.
   */
  private readonly sender = new QuestionSender()

  override start() {
    super.start()
    this.loadRewards()
    // Only logged, for `send` looks for the tribe again if it's still missing.
    this.meetDoctor().catch((error) => log('tribe not found', error))
    if (this.args.oldQuestionId) this.takeOver(this.args.oldQuestionId).catch(showFailure)
    this.keepTexts(
      `提问 ${this.args.doctorId}`,
      // Next time the page may have been opened for another earlier question, or for none.
      () => ({ entered: { ...this.earlier, ...this.entered }, ...this.sender.memory }),
      ({ entered, lost }) => {
        // Put back before anything is sent, or the next `ask` wouldn't know that the question may
        // have arrived.
        this.sender.memory.lost = lost
        this.set(entered)
      },
    )
  }

  get entries(): Entries {
    // With an earlier age of '62' and an entered title, both show. A field the user has emptied
    // stays empty, since '' covers the earlier text too.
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

  /**
   * Looks at `entered` alone, so an earlier question that was merely loaded doesn't hold the user
   * back.
   */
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

  /** Who can't ask them learns it before they write. */
  private async meetDoctor() {
    await this.loadTribe()
    if (!this.isRefused) return
    await showNotOpen()
    // Whoever has begun to write meanwhile keeps the page and their words.
    if (!this.isBegun) this.close()
  }

  private async loadTribe() {
    const { tribe } = await fetchDoctorDetail(this.args.doctorId, this.signal)
    const id = tribe?.id ?? 0
    // Set before the tribe's id: once `tribeId` isn't 0, it's also known whether the doctor takes
    // questions. The other way round, `send` could see the id and miss the refusal.
    this.isRefused = id !== 0 && (await this.takesNone(id))
    this.tribeId = id
  }

  /** Only if the doctor has said so. */
  private async takesNone(id: number): Promise<boolean> {
    const options = { signal: this.signal, isQuiet: true }
    const reply = await apiGet('tribe/info', { id, app_type: 1 }, options)
    const status = reply.ok ? asObject(reply.data)?.service_status : undefined
    // '1' and 1 are both open. Null has to be ruled out first, for `Number(null)` is 0 and would
    // pass for a refusal.
    return status != null && Number(status) !== OPEN
  }

  private async takeOver(id: string) {
    const { age, sex, visible, content } = await fetchQuestion(id, { signal: this.signal })
    // A missing sex or visibility is left out altogether: as undefined it would cover the value in
    // `blank`. The reward isn't carried over.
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
      if (!(await acceptsQuestionRules())) return
      // The phone keeps that the user has agreed.
      writeStoredString('wdxy', '1')
      const anonymous = await chooseAnonymity()
      // False is a choice as well; only undefined stops the sending.
      if (anonymous !== undefined) await this.send(anonymous)
    })
  }

  private async send(anonymous: boolean) {
    // A copy of the entries at this moment: what is typed during the upload doesn't get into this
    // question.
    const form = {
      ...this.entries,
      doctorId: this.args.doctorId,
      tribeId: this.tribeId,
      anonymous,
      images: [],
    }
    // Comes before the tribe is sought and the pictures go up, so an incomplete form costs no
    // waiting.
    const problem = questionProblem(form)
    if (problem) return showToast(problem)
    try {
      // Without its tribe nobody would ever see the question, and it may be a paid one.
      if (!form.tribeId) form.tribeId = await whileLoading(this.findTribe())
    } catch (error) {
      return showFailure(error)
    }
    // Asked only now, because `findTribe` may just have learned it.
    if (this.isRefused) return showNotOpen()
    const images = await uploadPostImages(this.pictures, this.signal)
    // An empty list goes on, as it's truthy: a question needs no pictures.
    if (!images) return
    const ask = () => this.sender.postQuestion({ ...form, images })
    const asked = await sendForGood(ask, uploading).catch(showFailure)
    if (!asked) return
    if (asked.isOutdated) this.tellOutdated(form)
    else this.leadOn(form, asked.orderNo)
  }

  /** The question has arrived. */
  private leadOn({ tribeId, reward }: QuestionForm, orderNo: string) {
    showToast('保存成功')
    const replace = { replace: this.page }
    // A reward of 0 closes the page. One of 5 with an order number opens the payment with a total
    // of '5.0'; with an empty number it opens the list of questions.
    if (reward === 0) this.close()
    else if (orderNo)
      openPage(QuestionPaymentPage, { orderNo, tribeId, total: decimalText(reward), service: 0 }, replace)
    // It can be paid from there as well.
    else openPage(MyQuestionsPage, { tribeId: String(tribeId), index: 0 }, replace)
  }

  /** It can't be changed any more, but the user is to know it. */
  private tellOutdated({ tribeId }: QuestionForm) {
    openPage(MyQuestionsPage, { tribeId: String(tribeId), index: 0 }, { replace: this.page })
    showAppDialog({
      message: '问题上次已经提交，仍按当时的选择',
      buttonMode: 1,
      confirmText: '知道了',
    })
  }

  private async findTribe(): Promise<number> {
    await this.loadTribe()
    // Reached when the doctor was found but has no tribe. A failed request throws before this,
    // with its own message.
    if (!this.tribeId) throw new UserError('该医生暂未开通部落，无法提问')
    return this.tribeId
  }
}
