import {
  type AdviserServiceKind,
  fetchServiceItems,
  joinTribe,
  MembershipChangedEvent,
  quitTribe,
} from '../../care'
import {
  QuestionPaymentPage,
  ServiceChatPage,
  ServiceDescriptionPage,
  ServiceReviewsPage,
} from '../../care/pages'
import { currentPage, openPage } from '../../navigation/navigator'
import type { Page } from '../../navigation/Page'
import { TabsModel } from '../../navigation/TabsModel'
import { log } from '../../platform/log'
import { clearTrends } from '../../session/news'
import { ensureLoggedIn, isLoggedIn } from '../../session/session'
import { askUser } from '../../ui/overlays/appDialog'
import { whileLoading } from '../../ui/overlays/loading'
import { showToast } from '../../ui/overlays/toast'
import { chooseFromSheet } from '../../ui/pickers/chooseFromSheet'
import {
  AskQuestionPage,
  ContentScope,
  MyQuestionsPage,
  PostDynamicPage,
  PostVideoPage,
  QuestionDetailPage,
  TribeContentSearchPage,
} from '../pages'
import { hasAnswerNews } from '../questions/hasAnswerNews'
import { MyQuestionListModel, QuestionType } from '../questions/MyQuestionListModel'
import { showNotOpen } from '../questions/showNotOpen'
import { ReportStatement } from './ReportStatement'
import { ActivityType, TribeActivityListModel } from './TribeActivityListModel'
import { TribeContentListModel } from './TribeContentListModel'
import { TribeNews } from './TribeNews'
import { TribeRecord } from './TribeRecord'
import { tribeServices } from './tribeServices'

const namesOf = (...pages: { name: string }[]) => pages.map(({ name }) => name)

/** There the user can change whatever stands here. */
const changing = namesOf(ServiceChatPage, PostDynamicPage, PostVideoPage)
/** There a question can change, which the lists tell. */
const aboutQuestions = namesOf(AskQuestionPage, QuestionPaymentPage, MyQuestionsPage, QuestionDetailPage)

/** A tribe, as its members see it and as others do. */
export class TribePageModel extends TabsModel<{ tribeId: number }> {
  private readonly id = this.args.tribeId
  readonly titles = ['全部', '问答', '视频', '公告']
  private readonly statement = new ReportStatement(this.page)
  readonly tribe = this.part(new TribeRecord(this.id, (tribe) => this.statement.tribeLoaded(tribe)))
  readonly contents = this.part(new TribeContentListModel(this.id, '1,2,3'))
  readonly questions = this.part(
    new MyQuestionListModel({ tribeId: String(this.id), type: QuestionType.answered, isUser: false }),
  )
  readonly videos = this.part(new TribeContentListModel(this.id, '2'))
  readonly activities = this.part(new TribeActivityListModel(this.id, ActivityType.all))
  readonly lists = [this.contents, this.questions, this.videos, this.activities]
  /** Those still ahead. */
  readonly notices = this.part(new TribeActivityListModel(this.id, ActivityType.ahead))
  /** What its owner wrote last, for who hasn't joined yet. */
  readonly posts = this.part(new TribeContentListModel(this.id, '1,2', 5))
  /** Unknown until the first answer. */
  services?: ReturnType<typeof tribeServices>
  readonly news = this.part(new TribeNews(this.id))
  private isOutdated = false

  constructor(page: Page<{ tribeId: number }>) {
    super(page)
    // What the other view shows was loaded a while ago, or couldn't be.
    this.on(MembershipChangedEvent, ({ tribeId }) => {
      if (tribeId !== this.id) return
      this.loadSurroundings()
      this.renewLists()
    })
  }

  /** Its doctor takes questions and sells advice. */
  get isOpen(): boolean {
    return this.tribe.record?.service_status === 1
  }

  get mayWrite(): boolean {
    return this.tribe.record?.speak_rule === 2
  }

  /**
   * Also after a failure. Whatever needs only the tribe's id is asked for at once, what shows first before the rest: the
   * browser sends only so many requests at a time.
   */
  override start() {
    this.show(this.tab)
    this.tribe.load()
    this.loadSurroundings()
    // Whoever has opened it has seen what lists of tribes tell of as new.
    if (isLoggedIn()) clearTrends('trend_tribe_joined', this.id)
  }

  async refresh(): Promise<boolean> {
    this.loadSurroundings()
    const worked = await Promise.all([this.tribe.refresh(), this.refreshLists()])
    return worked.every(Boolean)
  }

  override covered() {
    const opened = currentPage()?.definition.name ?? ''
    this.isOutdated = changing.includes(opened)
    if (this.isOutdated || aboutQuestions.includes(opened)) for (const list of this.lists) list.outdate()
  }

  override uncovered() {
    this.show(this.tab)
    if (this.isOutdated) {
      this.loadSurroundings()
      this.tribe.refresh()
    } else this.statement.show()
  }

  /** The user may have been answered meanwhile. Only then the lists load anew. */
  override async seenAgain() {
    const questions = this.contents.items.map(({ question }) => question)
    if (!(await hasAnswerNews(questions, this.signal))) return
    this.news.load()
    this.renewLists()
  }

  /** Also for who goes back to the top. The lists out of view load anew as soon as they're seen. */
  refreshLists(): Promise<boolean> {
    const current = this.lists[this.tab]!
    for (const list of this.lists) if (list !== current) list.outdate()
    return current.refresh()
  }

  /** What stands around the lists. Where something is missing its place stays empty. */
  private loadSurroundings(): Promise<boolean> {
    const notices = this.notices.refresh()
    this.loadServices()
    if (this.tribe.record?.is_member !== 1) this.posts.refresh()
    this.news.load()
    return notices
  }

  /** For who asks for them where they stand. */
  async renewNotices() {
    const worked = await this.loadSurroundings()
    if (!this.page.isCurrent) return
    showToast(worked ? '刷新成功' : '刷新失败')
    if (worked) this.statement.tribeLoaded(this.tribe.record)
  }

  private async loadServices() {
    try {
      this.services = tribeServices(await fetchServiceItems(this.id, undefined, this.signal))
    } catch (error) {
      log('no services', error)
      this.services ??= tribeServices([])
    }
    this.notify()
  }

  join() {
    return this.once(() => this.sendJoin())
  }

  /** Who isn't a member may only read. `then` is what they were about to do. */
  joinFirst(then?: () => void) {
    return this.once(async () => {
      if (!(await askUser({ title: '先加入部落才能进行互动哦!', confirmText: '马上加入' }))) return
      await this.sendJoin()
      // The user may have to log in instead.
      if (this.page.isCurrent) then?.()
    })
  }

  private async sendJoin() {
    if (!ensureLoggedIn()) return
    const reply = await whileLoading(joinTribe(this.id))
    showToast(reply.ok ? '加入成功' : reply.errorMsg || '出错啦')
  }

  leave() {
    return this.once(async () => {
      if (!(await askUser({ message: '确定要退出部落吗?' }))) return
      const reply = await whileLoading(quitTribe(this.id))
      showToast(reply.ok ? '操作成功' : reply.errorMsg || '出错啦')
    })
  }

  search() {
    openPage(TribeContentSearchPage, { tribeId: this.id })
  }

  openQuestions() {
    this.news.forget()
    openPage(MyQuestionsPage, { tribeId: String(this.id), index: 0 })
  }

  ask() {
    if (this.isOpen) openPage(AskQuestionPage, { doctorId: String(this.tribe.record?.doctor_id) })
    else showNotOpen()
  }

  openService(kind: AdviserServiceKind) {
    openPage(ServiceChatPage, { kind, subject: String(this.tribe.record?.doctor_id) })
  }

  openOffer(kind: AdviserServiceKind, price: number) {
    openPage(ServiceDescriptionPage, { kind, tribe: this.tribe.record!, price })
  }

  openReviews() {
    openPage(ServiceReviewsPage, { tribe: this.tribe.record! })
  }

  write() {
    return this.once(async () => {
      const chosen = await chooseFromSheet(['写文章', '发视频'])
      if (!chosen || !ensureLoggedIn()) return
      if (chosen === '写文章') openPage(PostDynamicPage, { tribeId: this.id })
      else openPage(PostVideoPage, { tribeId: this.id, scopeType: ContentScope.community })
    })
  }
}
