import type { JsonObject } from '../../api'
import { addUrlParams } from '../../api/webAddress'
import {
  ConsultationOrderDetailPage,
  ConsultationServicesPage,
  MyConsultationsPage,
  type ServiceChatArgs,
  ServiceChatPage,
  ServicePackPage,
} from '../../care/pages'
import {
  ArticleDetailPage,
  AskQuestionPage,
  CommunityPage,
  ContentScope,
  FansFollowsPage,
  LikeNoticesPage,
  NoticeDetailPage,
  PostArticlePage,
  PostDynamicPage,
  PostVideoPage,
  QuestionDetailPage,
  TopicDetailPage,
  TribeMembersPage,
  TribePage,
  VideoDetailPage,
} from '../../community/pages'
import { openMoneyTree } from '../../games'
import { PkHomePage, PkMatchDetailPage, PointsCentrePage, RankingsPage } from '../../games/pages'
import { AsthmaDiaryPage } from '../../health/diary/pages'
import {
  BreathReportPage,
  ContactDataPage,
  PatientReportHistoryPage,
  ReportDocumentPage,
  type ReportKind,
  ReportListPage,
  VibrationReportPage,
} from '../../health/pages'
import { MeditationPage, PlanHomePage, SleepAidBreathingPage } from '../../health/plan/pages'
import { PrescriptionPage, RehabManagementPage } from '../../health/prescription/pages'
import { RespiratoryTestMenu, TrainingMethodChooserPage } from '../../measure/pages'
import { GeneralWebPage } from '../../media/pages'
import { openLinkedPage } from '../../media/web'
import { MessageCentrePage } from '../../navigation/appPages'
import { openPage } from '../../navigation/navigator'
import { followedLink } from '../../navigation/startAddress'
import { log } from '../../platform/log'
import { readPatient } from '../../session/PatientProfile'
import { ensurePatient } from '../../session/patients'
import { ensureLoggedIn } from '../../session/session'
import {
  MyCouponsPage,
  OrdersPage,
  PointsGoodsDetailPage,
  ProductDetailPage,
  ShopHomePage,
} from '../../shop/pages'
import { AccountInfoPage, InvitationPage, PersonalInfoPage } from '../../user/pages'
import { ensureOrAddPatient } from '../../user/persons'
import { navigateTo } from '../routes'
import { MessageInfo } from './MessageInfo'

interface Target {
  /** Fields without which nothing opens. */
  needs?: string[]
  /** Answers a promise when the sender may want to know that the user came back. */
  open: (info: MessageInfo, options: OpeningOptions) => unknown
}

export interface OpeningOptions {
  /** Called when the user comes back from what was opened. */
  onResult?: (result: unknown) => void
  /** The link that the message comes from. Anybody may have written it: the back end doesn't vouch for what it names. */
  fromLink?: string
}

const route = (address: string): Target => ({ open: () => navigateTo(address) })

const webPage = (title: string): Target => ({
  needs: ['url'],
  open: (info, { fromLink }) => {
    const [url, name] = [info.text('url'), info.text('title', title)]
    if (fromLink) openLinkedPage(url, name)
    else openPage(GeneralWebPage, { url: addUrlParams(url), title: name })
  },
})

/** Without a day the reports of all days. */
const reportsOfDay = (kind: ReportKind): Target => ({
  needs: ['jzrInfo'],
  open: (info) =>
    openPage(ReportListPage, {
      kind,
      person: readPatient(info.object('jzrInfo')),
      date: info.text('date') || undefined,
    }),
})

const serviceChat = (kind: ServiceChatArgs['kind']): Target => ({
  open: () => openPage(ServiceChatPage, { kind }),
})

const adviserChat = (kind: ServiceChatArgs['kind']): Target => ({
  needs: ['doctor_id'],
  open: (info) => openPage(ServiceChatPage, { kind, subject: info.text('doctor_id') }),
})

/** What nobody can use without a person to care for. */
const withPatient = (open: Target['open']): Target => ({
  open: async (info, options) => (await ensureOrAddPatient()) && open(info, options),
})

const topic: Target = {
  open: (info) => {
    const topicId = info.integer('topic_id') || info.integer('id')
    return topicId && openPage(TopicDetailPage, { topicId, chooses: false })
  },
}

const community: Target = {
  open: (info) => openPage(CommunityPage, { key: info.integer('key') }),
}

const question: Target = {
  needs: ['question_id'],
  open: (info) => openPage(QuestionDetailPage, { questionId: info.text('question_id'), complete: true }),
}

const shopOrders = (tab: number): Target => ({ open: () => openPage(OrdersPage, { tab }) })

/** The page loads the order by its number. */
const consultation = (opensChat: boolean): Target => ({
  needs: ['order_no'],
  open: (info) => {
    const order = { order_no: info.text('order_no'), doctor_name: '', recordname: '' }
    return openPage(ConsultationOrderDetailPage, { order, opensChat })
  },
})

/**
 * By the number that the back end puts into messages and links as their "type". Pages for which it has none are called by a
 * word.
 */
const targets: Record<number | string, Target> = {
  1: {
    needs: ['content_id'],
    open: (info) => openPage(ArticleDetailPage, { id: info.integer('content_id') }),
  },
  2: {
    needs: ['content_id'],
    open: (info) => openPage(VideoDetailPage, { id: info.integer('content_id') }),
  },
  4: {
    needs: ['content_id'],
    open: (info) => openPage(NoticeDetailPage, { activityId: info.integer('content_id') }),
  },
  6: { needs: ['pk_id'], open: (info) => openPage(PkMatchDetailPage, { id: info.integer('pk_id') }) },
  7: {
    needs: ['tribe_id'],
    open: (info) => openPage(TribePage, { tribeId: info.integer('tribe_id') }),
  },
  15: topic,
  101: { open: () => openPage(RespiratoryTestMenu) },
  104: { open: () => openPage(TrainingMethodChooserPage) },
  105: route('/wodetrain_config?for_type=train'),
  106: { open: async () => (await ensurePatient()) && openMoneyTree() },
  107: route('/wodetrain_config?for_type=bird'),
  108: {
    open: async (info) => {
      const person = await ensurePatient()
      const fromTrainListPage = info.text('fromTrainListPage') === 'true'
      return person && openPage(ContactDataPage, { person, fromTrainListPage })
    },
  },
  109: { open: () => openPage(RankingsPage, { showTabBar: true, skillBoardFlag: true }) },
  110: {
    needs: ['groupKey'],
    open: (info) =>
      openPage(ReportDocumentPage, {
        groupKey: info.text('groupKey'),
        person: info.has('jzrId') ? readPatient({ id: info.integer('jzrId') }) : undefined,
      }),
  },
  111: {
    needs: ['breath_id', 'jzrInfo'],
    open: (info) =>
      openPage(BreathReportPage, {
        recordId: info.integer('breath_id'),
        trainModel: info.integer('train_model'),
        person: readPatient(info.object('jzrInfo')),
      }),
  },
  112: {
    needs: ['breath_id', 'jzrInfo'],
    open: (info) => {
      openPage(VibrationReportPage, {
        recordId: info.integer('breath_id'),
        person: readPatient(info.object('jzrInfo')),
      })
    },
  },
  113: reportsOfDay('tests'),
  114: reportsOfDay('trainings'),
  115: reportsOfDay('therapies'),
  116: { open: () => openPage(PatientReportHistoryPage) },
  117: { open: () => openPage(PkHomePage) },
  118: route('/wodemyPk'),
  119: route('/wodepkPage'),
  120: route('/wodenewPk'),
  121: route('/wodevibration'),
  122: withPatient(() => openPage(AsthmaDiaryPage)),
  123: {
    needs: ['doctor_id'],
    open: (info) => openPage(AskQuestionPage, { doctorId: info.text('doctor_id') }),
  },
  124: {
    needs: ['tribe_id'],
    open: (info) =>
      openPage(PostVideoPage, { tribeId: info.integer('tribe_id'), scopeType: ContentScope.tribe }),
  },
  125: {
    needs: ['tribe_id'],
    open: (info) => openPage(PostDynamicPage, { tribeId: info.integer('tribe_id') }),
  },
  126: withPatient((info) =>
    openPage(PlanHomePage, { hasWeeklyReport: info.integer('have_report', 2) !== 2 }),
  ),
  127: { open: () => openPage(SleepAidBreathingPage) },
  128: { open: () => openPage(MeditationPage) },
  129: community,
  130: community,
  131: topic,
  132: { open: () => openPage(PostArticlePage) },
  133: { open: () => openPage(PostVideoPage) },
  134: { open: () => openPage(ShopHomePage, { isJump: 0 }) },
  135: {
    needs: ['item_id'],
    open: (info) => openPage(ProductDetailPage, { id: info.integer('item_id') }),
  },
  136: { open: () => openPage(PointsCentrePage) },
  137: route('/points/pointsGoodsList'),
  138: { open: () => openPage(MyCouponsPage) },
  139: { open: () => openPage(InvitationPage) },
  140: serviceChat('product'),
  141: serviceChat('platform'),
  142: serviceChat('order'),
  143: serviceChat('complaint'),
  144: adviserChat('healthAdvice'),
  145: adviserChat('reportReading'),
  146: { open: () => openPage(ConsultationServicesPage) },
  147: { open: () => navigateTo('/treatIndex', { clearStack: true, keepsBegun: true }) },
  150: { open: () => openPage(ServicePackPage) },
  151: question,
  152: question,
  153: withPatient(() => openPage(PrescriptionPage, { kind: 'tasks' })),
  154: withPatient(() => openPage(PrescriptionPage, { kind: 'drugPlan' })),
  155: {
    needs: ['prescription_id'],
    ...withPatient((info) =>
      openPage(RehabManagementPage, { prescriptionId: info.integer('prescription_id') }),
    ),
  },
  156: { open: () => openPage(AccountInfoPage) },
  157: {
    needs: ['jzrid', 'user_id'],
    open: (info) => openPage(PersonalInfoPage, { patientId: info.integer('jzrid') }),
  },
  158: { open: () => openPage(FansFollowsPage, { tab: 0 }) },
  159: { open: () => openPage(FansFollowsPage, { tab: 1 }) },
  160: { open: () => openPage(LikeNoticesPage) },
  161: shopOrders(0),
  162: shopOrders(3),
  163: shopOrders(1),
  164: { open: () => {} },
  165: webPage('活动详情'),
  166: webPage(''),
  167: {
    needs: ['item_id'],
    open: (info) => {
      openPage(PointsGoodsDetailPage, { id: info.text('item_id') })
    },
  },
  consultation: consultation(false),
  consultationChat: consultation(true),
  consultations: { open: () => openPage(MyConsultationsPage, { tab: 1 }) },
  tribeMembers: {
    needs: ['tribe_id'],
    open: (info) => openPage(TribeMembersPage, { tribeId: info.integer('tribe_id') }),
  },
}

const messageCentre: Target = {
  open: async () => {
    await openPage(MessageCentrePage)
    return '未知类型'
  },
}

const withoutLogin = new Set(['129', '130', '134', '135', '164', '165', '166', '167'])

/** Opens what a message, a link or an advert is about; what the app doesn't know leads to the message centre. */
export async function navigateToPageWithShareType(messageInfo: JsonObject, options: OpeningOptions = {}) {
  const info = new MessageInfo(messageInfo)
  const type = info.text('type')
  const target = Object.hasOwn(targets, type) ? targets[type]! : messageCentre
  if (!withoutLogin.has(type)) {
    followedLink.address = options.fromLink ?? ''
    followedLink.needsLogin = !ensureLoggedIn()
    if (followedLink.needsLogin) return
  }
  if (target.needs?.some((name) => !info.has(name))) return log('message without its target', type)
  const opened = target.open(info, options)
  if (opened instanceof Promise) options.onResult?.(await opened)
}
