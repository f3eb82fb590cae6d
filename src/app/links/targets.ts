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
import { openPage } from '../../navigation/navigator'
import { log } from '../../platform/log'
import { readPatient } from '../../session/PatientProfile'
import { ensurePatient } from '../../session/patients'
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
import type { MessageInfo } from './MessageInfo'

export interface OpeningOptions {
  /** Called when the user comes back from what was opened. */
  onResult?: (result: unknown) => void
  /** The link that the message comes from. Anybody may have written it: the back end doesn't vouch for what it names. */
  fromLink?: string
}

/** Where it opens something, it answers a promise of what that was closed with. */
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
    if (fromLink) return openLinkedPage(url, name)
    return openPage(GeneralWebPage, { url: addUrlParams(url), title: name })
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

const shopOrders = (tab: number) => () => openPage(OrdersPage, { tab })

/** The page loads the order by its number. */
const consultation = (opensChat: boolean) =>
  byText('order_no', (order_no) => {
    const order = { order_no, doctor_name: '', recordname: '' }
    return openPage(ConsultationOrderDetailPage, { order, opensChat })
  })

/** What the back end calls it as "type", if it does, and what opens it. */
type Row = readonly [types: number | readonly number[], open: Open]

/** Whatever messages, links and adverts lead to. */
const targets = {
  article: [1, byNumber('content_id', (id) => openPage(ArticleDetailPage, { id }))],
  video: [2, byNumber('content_id', (id) => openPage(VideoDetailPage, { id }))],
  activity: [4, byNumber('content_id', (activityId) => openPage(NoticeDetailPage, { activityId }))],
  pkMatch: [6, byNumber('pk_id', (id) => openPage(PkMatchDetailPage, { id }))],
  tribe: [7, byNumber('tribe_id', (tribeId) => openPage(TribePage, { tribeId }))],
  topic: [
    [15, 131],
    (info) => {
      const topicId = info.integer('topic_id') || info.integer('id')
      return topicId && openPage(TopicDetailPage, { topicId, chooses: false })
    },
  ],
  breathTests: [101, () => openPage(RespiratoryTestMenu)],
  trainingMethods: [104, () => openPage(TrainingMethodChooserPage)],
  training: [105, () => openPage(TrainingSetupScreen, { purpose: 'train' })],
  moneyTree: [106, async () => (await ensurePatient()) && openMoneyTree()],
  birdGame: [107, () => openPage(TrainingSetupScreen, { purpose: 'bird' })],
  breathingData: [
    108,
    async (info) => {
      const person = await ensurePatient()
      const fromTrainListPage = info.text('fromTrainListPage') === 'true'
      return person && openPage(ContactDataPage, { person, fromTrainListPage })
    },
  ],
  rankings: [109, () => openPage(RankingsPage, { showTabBar: true, skillBoardFlag: true })],
  assessmentReport: [
    110,
    needing(['groupKey'], (info) =>
      openPage(ReportDocumentPage, {
        groupKey: info.text('groupKey'),
        person: info.has('jzrId') ? readPatient({ id: info.integer('jzrId') }) : undefined,
      }),
    ),
  ],
  breathReport: [
    111,
    needing(['breath_id', 'jzrInfo'], (info) =>
      openPage(BreathReportPage, {
        recordId: info.integer('breath_id'),
        trainModel: info.integer('train_model'),
        person: readPatient(info.object('jzrInfo')),
      }),
    ),
  ],
  vibrationReport: [
    112,
    needing(['breath_id', 'jzrInfo'], (info) =>
      openPage(VibrationReportPage, {
        recordId: info.integer('breath_id'),
        person: readPatient(info.object('jzrInfo')),
      }),
    ),
  ],
  testReports: [113, reportsOfDay('tests')],
  trainingReports: [114, reportsOfDay('trainings')],
  therapyReports: [115, reportsOfDay('therapies')],
  reportHistory: [116, () => openPage(PatientReportHistoryPage)],
  pkHome: [117, () => openPage(PkHomePage)],
  myPkMatches: [118, () => openPage(MyPkMatchesPage)],
  pkMatches: [119, () => openPage(PkMatchListPage)],
  newPkMatch: [120, () => openPage(PkMatchCreatePage)],
  vibrationTherapy: [121, () => openPage(VibrationTherapyScreen)],
  asthmaDiary: [122, withPatient(() => openPage(AsthmaDiaryPage))],
  newQuestion: [123, byText('doctor_id', (doctorId) => openPage(AskQuestionPage, { doctorId }))],
  newTribeVideo: [
    124,
    byNumber('tribe_id', (tribeId) => openPage(PostVideoPage, { tribeId, scopeType: ContentScope.tribe })),
  ],
  newDynamic: [125, byNumber('tribe_id', (tribeId) => openPage(PostDynamicPage, { tribeId }))],
  plan: [
    126,
    withPatient((info) => openPage(PlanHomePage, { hasWeeklyReport: info.integer('have_report', 2) !== 2 })),
  ],
  sleepAid: [127, () => openPage(SleepAidBreathingPage)],
  meditation: [128, () => openPage(MeditationPage)],
  community: [[129, 130], (info) => openPage(CommunityPage, { key: info.integer('key') })],
  newArticle: [132, () => openPage(PostArticlePage)],
  newVideo: [133, () => openPage(PostVideoPage)],
  shop: [134, () => openPage(ShopHomePage, { isJump: 0 })],
  product: [135, byNumber('item_id', (id) => openPage(ProductDetailPage, { id }))],
  pointsCentre: [136, () => openPage(PointsCentrePage)],
  pointsGoodsList: [137, () => openPage(PointsGoodsListPage)],
  coupons: [138, () => openPage(MyCouponsPage)],
  invitation: [139, () => openPage(InvitationPage)],
  productChat: [140, serviceChat('product')],
  platformChat: [141, serviceChat('platform')],
  orderChat: [142, serviceChat('order')],
  complaintChat: [143, serviceChat('complaint')],
  healthAdviceChat: [144, adviserChat('healthAdvice')],
  reportReadingChat: [145, adviserChat('reportReading')],
  consultationServices: [146, () => openPage(ConsultationServicesPage)],
  treatmentHome: [147, () => openTreatmentHome({ clearStack: true, keepsBegun: true })],
  servicePack: [150, () => openPage(ServicePackPage)],
  question: [
    [151, 152],
    byText('question_id', (questionId) => openPage(QuestionDetailPage, { questionId, complete: true })),
  ],
  rehabTasks: [153, withPatient(() => openPage(PrescriptionPage, { kind: 'tasks' }))],
  drugPlan: [154, withPatient(() => openPage(PrescriptionPage, { kind: 'drugPlan' }))],
  rehabManagement: [
    155,
    needing(
      ['prescription_id'],
      withPatient((info) =>
        openPage(RehabManagementPage, { prescriptionId: info.integer('prescription_id') }),
      ),
    ),
  ],
  persons: [156, () => openPage(AccountInfoPage)],
  person: [
    157,
    needing(['jzrid', 'user_id'], (info) => openPage(PersonalInfoPage, { patientId: info.integer('jzrid') })),
  ],
  fans: [158, () => openPage(FansFollowsPage, { tab: 0 })],
  follows: [159, () => openPage(FansFollowsPage, { tab: 1 })],
  likes: [160, () => openPage(LikeNoticesPage)],
  orders: [161, shopOrders(0)],
  ordersOnTheirWay: [162, shopOrders(3)],
  unpaidOrders: [163, shopOrders(1)],
  nothing: [164, () => {}],
  webPage: [165, webPage('活动详情')],
  untitledWebPage: [166, webPage('')],
  pointsGoods: [167, byText('item_id', (id) => openPage(PointsGoodsDetailPage, { id }))],
  consultation: [[], consultation(false)],
  consultationChat: [[], consultation(true)],
  consultations: [[], () => openPage(MyConsultationsPage, { tab: 1 })],
  tribeMembers: [[], byNumber('tribe_id', (tribeId) => openPage(TribeMembersPage, { tribeId }))],
} satisfies Record<string, Row>

export type TargetName = keyof typeof targets

const names = new Map(
  (Object.entries(targets) as [TargetName, Row][]).flatMap(([name, [types]]) =>
    [name, types].flat().map((type) => [String(type), name]),
  ),
)

/** What is meant by a "type", which is a number of the back end's or a name from here. */
export const targetName = (type: string): TargetName | undefined => names.get(type)

export const openTarget = (name: TargetName, info: MessageInfo, options: OpeningOptions): unknown =>
  targets[name][1](info, options)
