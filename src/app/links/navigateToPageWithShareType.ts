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
import {
  MyPkMatchesPage,
  PkHomePage,
  PkMatchCreatePage,
  PkMatchDetailPage,
  PkMatchListPage,
  PointsCentrePage,
  RankingsPage,
} from '../../games/pages'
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
import {
  RespiratoryTestMenu,
  TrainingMethodChooserPage,
  TrainingSetupScreen,
  VibrationTherapyScreen,
} from '../../measure/pages'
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
  PointsGoodsListPage,
  ProductDetailPage,
  ShopHomePage,
} from '../../shop/pages'
import { AccountInfoPage, InvitationPage, PersonalInfoPage } from '../../user/pages'
import { ensureOrAddPatient } from '../../user/persons'
import { openTreatmentHome } from '../home/openTreatmentHome'
import { MessageInfo } from './MessageInfo'

export interface OpeningOptions {
  /** Called when the user comes back from what was opened. */
  onResult?: (result: unknown) => void
  /** The link that the message comes from. Anybody may have written it: the back end doesn't vouch for what it names. */
  fromLink?: string
}

/** Answers a promise when the sender may want to know that the user came back. */
type Open = (info: MessageInfo, options: OpeningOptions) => unknown

/** A message without these values opens nothing. */
const needing =
  (names: string[], open: Open): Open =>
  (info, options) =>
    names.every((name) => info.has(name)) ? open(info, options) : log('message without its', ...names)

const byNumber = (name: string, open: (id: number) => unknown) =>
  needing([name], (info) => open(info.integer(name)))

const byText = (name: string, open: (id: string) => unknown) =>
  needing([name], (info) => open(info.text(name)))

/** What nobody can use without a person to care for. */
const withPatient =
  (open: Open): Open =>
  async (info, options) =>
    (await ensureOrAddPatient()) && open(info, options)

const webPage = (title: string) =>
  needing(['url'], (info, { fromLink }) => {
    const [url, name] = [info.text('url'), info.text('title', title)]
    if (fromLink) openLinkedPage(url, name)
    else openPage(GeneralWebPage, { url: addUrlParams(url), title: name })
  })

/** Without a day the reports of all days. */
const reportsOfDay = (kind: ReportKind) =>
  needing(['jzrInfo'], (info) =>
    openPage(ReportListPage, {
      kind,
      person: readPatient(info.object('jzrInfo')),
      date: info.text('date') || undefined,
    }),
  )

const serviceChat = (kind: ServiceChatArgs['kind']) => () => openPage(ServiceChatPage, { kind })

const adviserChat = (kind: ServiceChatArgs['kind']) =>
  byText('doctor_id', (subject) => openPage(ServiceChatPage, { kind, subject }))

const topic: Open = (info) => {
  const topicId = info.integer('topic_id') || info.integer('id')
  return topicId && openPage(TopicDetailPage, { topicId, chooses: false })
}

const community: Open = (info) => openPage(CommunityPage, { key: info.integer('key') })

const question = byText('question_id', (questionId) =>
  openPage(QuestionDetailPage, { questionId, complete: true }),
)

const shopOrders = (tab: number) => () => openPage(OrdersPage, { tab })

/** The page loads the order by its number. */
const consultation = (opensChat: boolean) =>
  byText('order_no', (order_no) => {
    const order = { order_no, doctor_name: '', recordname: '' }
    return openPage(ConsultationOrderDetailPage, { order, opensChat })
  })

/**
 * By the number that the back end puts into messages and links as their "type". Pages for which it has none are called by a
 * word.
 */
const targets = {
  1: byNumber('content_id', (id) => openPage(ArticleDetailPage, { id })),
  2: byNumber('content_id', (id) => openPage(VideoDetailPage, { id })),
  4: byNumber('content_id', (activityId) => openPage(NoticeDetailPage, { activityId })),
  6: byNumber('pk_id', (id) => openPage(PkMatchDetailPage, { id })),
  7: byNumber('tribe_id', (tribeId) => openPage(TribePage, { tribeId })),
  15: topic,
  101: () => openPage(RespiratoryTestMenu),
  104: () => openPage(TrainingMethodChooserPage),
  105: () => openPage(TrainingSetupScreen, { purpose: 'train' }),
  106: async () => (await ensurePatient()) && openMoneyTree(),
  107: () => openPage(TrainingSetupScreen, { purpose: 'bird' }),
  108: async (info) => {
    const person = await ensurePatient()
    const fromTrainListPage = info.text('fromTrainListPage') === 'true'
    return person && openPage(ContactDataPage, { person, fromTrainListPage })
  },
  109: () => openPage(RankingsPage, { showTabBar: true, skillBoardFlag: true }),
  110: needing(['groupKey'], (info) =>
    openPage(ReportDocumentPage, {
      groupKey: info.text('groupKey'),
      person: info.has('jzrId') ? readPatient({ id: info.integer('jzrId') }) : undefined,
    }),
  ),
  111: needing(['breath_id', 'jzrInfo'], (info) =>
    openPage(BreathReportPage, {
      recordId: info.integer('breath_id'),
      trainModel: info.integer('train_model'),
      person: readPatient(info.object('jzrInfo')),
    }),
  ),
  112: needing(['breath_id', 'jzrInfo'], (info) => {
    openPage(VibrationReportPage, {
      recordId: info.integer('breath_id'),
      person: readPatient(info.object('jzrInfo')),
    })
  }),
  113: reportsOfDay('tests'),
  114: reportsOfDay('trainings'),
  115: reportsOfDay('therapies'),
  116: () => openPage(PatientReportHistoryPage),
  117: () => openPage(PkHomePage),
  118: () => openPage(MyPkMatchesPage),
  119: () => openPage(PkMatchListPage),
  120: () => openPage(PkMatchCreatePage),
  121: () => openPage(VibrationTherapyScreen),
  122: withPatient(() => openPage(AsthmaDiaryPage)),
  123: byText('doctor_id', (doctorId) => openPage(AskQuestionPage, { doctorId })),
  124: byNumber('tribe_id', (tribeId) => openPage(PostVideoPage, { tribeId, scopeType: ContentScope.tribe })),
  125: byNumber('tribe_id', (tribeId) => openPage(PostDynamicPage, { tribeId })),
  126: withPatient((info) =>
    openPage(PlanHomePage, { hasWeeklyReport: info.integer('have_report', 2) !== 2 }),
  ),
  127: () => openPage(SleepAidBreathingPage),
  128: () => openPage(MeditationPage),
  129: community,
  130: community,
  131: topic,
  132: () => openPage(PostArticlePage),
  133: () => openPage(PostVideoPage),
  134: () => openPage(ShopHomePage, { isJump: 0 }),
  135: byNumber('item_id', (id) => openPage(ProductDetailPage, { id })),
  136: () => openPage(PointsCentrePage),
  137: () => openPage(PointsGoodsListPage),
  138: () => openPage(MyCouponsPage),
  139: () => openPage(InvitationPage),
  140: serviceChat('product'),
  141: serviceChat('platform'),
  142: serviceChat('order'),
  143: serviceChat('complaint'),
  144: adviserChat('healthAdvice'),
  145: adviserChat('reportReading'),
  146: () => openPage(ConsultationServicesPage),
  147: () => openTreatmentHome({ clearStack: true, keepsBegun: true }),
  150: () => openPage(ServicePackPage),
  151: question,
  152: question,
  153: withPatient(() => openPage(PrescriptionPage, { kind: 'tasks' })),
  154: withPatient(() => openPage(PrescriptionPage, { kind: 'drugPlan' })),
  155: needing(
    ['prescription_id'],
    withPatient((info) => openPage(RehabManagementPage, { prescriptionId: info.integer('prescription_id') })),
  ),
  156: () => openPage(AccountInfoPage),
  157: needing(['jzrid', 'user_id'], (info) =>
    openPage(PersonalInfoPage, { patientId: info.integer('jzrid') }),
  ),
  158: () => openPage(FansFollowsPage, { tab: 0 }),
  159: () => openPage(FansFollowsPage, { tab: 1 }),
  160: () => openPage(LikeNoticesPage),
  161: shopOrders(0),
  162: shopOrders(3),
  163: shopOrders(1),
  164: () => {},
  165: webPage('活动详情'),
  166: webPage(''),
  167: byText('item_id', (id) => {
    openPage(PointsGoodsDetailPage, { id })
  }),
  consultation: consultation(false),
  consultationChat: consultation(true),
  consultations: () => openPage(MyConsultationsPage, { tab: 1 }),
  tribeMembers: byNumber('tribe_id', (tribeId) => openPage(TribeMembersPage, { tribeId })),
} satisfies Record<number | string, Open>

export type TargetType = keyof typeof targets

const openMessageCentre = async () => {
  await openPage(MessageCentrePage)
  return '未知类型'
}

const withoutLogin = new Set(['129', '130', '134', '135', '164', '165', '166', '167'])

/** Opens what a message, a link or an advert is about; what the app doesn't know leads to the message centre. */
export async function navigateToPageWithShareType(messageInfo: JsonObject, options: OpeningOptions = {}) {
  const info = new MessageInfo(messageInfo)
  const type = info.text('type')
  if (!withoutLogin.has(type)) {
    followedLink.address = options.fromLink ?? ''
    followedLink.needsLogin = !ensureLoggedIn()
    if (followedLink.needsLogin) return
  }
  const open: Open = Object.hasOwn(targets, type) ? targets[type as unknown as TargetType] : openMessageCentre
  const opened = open(info, options)
  if (opened instanceof Promise) options.onResult?.(await opened)
}
