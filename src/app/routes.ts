import * as account from '../account/pages'
import * as care from '../care/pages'
import * as community from '../community/pages'
import { TrainerConnectPage } from '../device/pages'
import * as games from '../games/pages'
import * as measure from '../measure/pages'
import { HomePage, LoginPage } from '../navigation/appPages'
import { type OpenOptions, openPage } from '../navigation/navigator'
import type { PageDefinition } from '../navigation/Page'
import { log } from '../platform/log'
import { ensurePatient } from '../session/patients'
import * as shop from '../shop/pages'
import * as user from '../user/pages'
import { openTreatmentHome } from './home/openTreatmentHome'

/** What stands behind the "?" of a route's address. A wrong or missing value opens nothing. */
class Query {
  constructor(private readonly values: URLSearchParams) {}

  text(name: string, fallback?: string): string {
    const value = this.values.get(name) ?? fallback
    if (value === undefined) throw new Error(`"${name}" is missing`)
    return value
  }

  integer(name: string, fallback?: number): number {
    const value = this.text(name, fallback === undefined ? undefined : String(fallback))
    if (!/^-?\d+$/.test(value)) throw new Error(`"${name}" is not a whole number`)
    return Number(value)
  }
}

type Open = (query: Query, options: OpenOptions) => Promise<unknown>

function route<Args, Result>(
  page: PageDefinition<Args, Result>,
  ...[args]: undefined extends Args ? [((query: Query) => Args)?] : [(query: Query) => Args]
): Open {
  return (query, options) => openPage<unknown, Result>(page, args?.(query), options)
}

const routes: Record<string, Open> = {
  '/home': route(HomePage, () => ({ tab: 0 })),
  '/treatIndex': (_, options) => openTreatmentHome(options),
  '/login': route(LoginPage),
  '/firstSetting': route(account.FirstSettingPage),
  '/followTagsSelect': route(account.FollowTagsSelectPage),
  '/regist': route(account.RegisterPage, (query) => ({ unionid: query.text('unionid') })),
  '/weChatBind': route(account.WeChatBindPage, (query) => ({ unionid: query.text('unionid') })),
  '/forgetPassword': route(account.ForgetPasswordPage, (query) => ({
    phone: query.text('phone', ''),
    canInputPhone: query.integer('canInputPhone', 1) !== 0,
    fromLogin: query.integer('fromLogin', 1) === 1,
    fromSetting: query.integer('fromSetting', 0) === 1,
  })),
  '/resetPassword': route(account.ResetPasswordPage),
  '/wodebind_device': route(TrainerConnectPage),
  '/wodetrain_config': route(measure.TrainingSetupScreen, (query) => ({
    purpose: query.text('for_type') === 'bird' ? 'bird' : 'train',
  })),
  '/wodecashCowPage': async (query, options) =>
    (await ensurePatient()) && openPage(games.MoneyTreePage, { gameId: query.text('gameId', '') }, options),
  '/wodepkPage': route(games.PkMatchListPage),
  '/wodepkInfoPage': route(games.PkMatchDetailPage, (query) => ({ id: query.integer('pk_id') })),
  '/wodenewPk': route(games.PkMatchCreatePage),
  '/wodemyPk': route(games.MyPkMatchesPage),
  '/wodevibration': route(measure.VibrationTherapyScreen),
  '/train/trainMethodSelect': route(measure.RecommendedMethodPage),
  '/train/trainMethod': route(measure.SkillTrainingPage, (query) => ({
    gameRecordId: query.integer('playerId'),
  })),
  '/clan/clanListWithTags': route(community.TribeListsPage, (query) => ({
    categoryId: query.integer('id', 0),
  })),
  '/clan/questionAdd': route(community.AskQuestionPage, (query) => ({
    doctorId: query.text('doctorId'),
    oldQuestionId: query.text('oldQuestionId', ''),
  })),
  '/clan/questionList': route(community.MyQuestionsPage, (query) => ({
    tribeId: query.text('tribeId'),
    index: query.integer('index', 0),
  })),
  '/clan/questionDetail': route(community.QuestionDetailPage, (query) => ({
    questionId: query.text('questionId'),
    complete: query.text('complete', 'true') === 'true',
  })),
  '/clan/payQuestion': route(care.QuestionPaymentPage, (query) => ({
    orderNo: query.text('orderNum'),
    tribeId: query.integer('tribeId'),
    total: query.text('total'),
    service: query.integer('service', 0),
  })),
  '/clan/askAndAnswerOrderList': route(care.AdviserServiceOrdersPage, (query) => ({
    tab: query.integer('index', 0),
  })),
  '/clan/askAndAnswerOrderDetail': route(care.AdviserOrderDetailPage, (query) => ({
    orderNo: query.text('orderNum'),
  })),
  '/points/finishedMissions': route(shop.CompletedTasksPage),
  '/points/pointsGoodsList': route(shop.PointsGoodsListPage),
  '/points/pointsGoodsDetail': route(shop.PointsGoodsDetailPage, (query) => ({ id: query.text('id') })),
  '/points/pointsCommitOrder': route(shop.PointsCheckoutPage, (query) => ({
    id: query.integer('goodId', 0),
    isPrize: false,
  })),
  '/wode/order': route(shop.OrdersPage, () => ({ tab: 0 })),
  '/wodeaddress': route(shop.ShippingAddressListPage, () => ({ chooses: false })),
  '/wode/productlist': route(shop.ShopHomePage, () => ({ isJump: 0 })),
  '/zhaoyisheng/online': route(care.DoctorListPage),
  '/zhaoyisheng/tuwen': route(care.DoctorListPage, () => ({ serviceType: 1 })),
  '/wodeweChatInvitePage': route(user.OfficialAccountPage),
  '/userInfo': route(user.AccountSettingsPage, () => ({ returnAfterSave: false })),
}

/**
 * Opens a named route; values in its query must be encoded. An address that leads nowhere opens nothing. The app itself doesn't
 * need it yet: who knows the page opens that with `openPage`.
 */
export async function navigateTo(address: string, options: OpenOptions = {}): Promise<unknown> {
  const [path = '', query] = address.split('?')
  const open = routes[path]
  if (!open) {
    log('no such route', path)
    return undefined
  }
  return open(new Query(new URLSearchParams(query)), options)
}
