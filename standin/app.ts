/**
 * The stand-in back end: what the app talks to on a developer's machine and in the browser tests. All its state is in
 * memory, and it speaks the real wire form.
 *
 * To add an answer, add a route to the module of its group in `routes/`:
 *
 *     api.get('breath/list', ({ data, user }) => paged(reportsOf(user), data))
 *
 * A new group is a function `(api: Api) => void` in its own module, listed in `groups` below. It runs anew on every
 * reset, so sample data that only this group needs can simply live in that function. Paths below `api.open` answer
 * without a login; there `user` may be missing.
 */
import { Hono } from 'hono'
import { type Api, type Bindings, createApi } from './api'
import { ChatLine, type UpgradingServer } from './chatLine'
import { controlPaths } from './control'
import { Faults } from './faults'
import { addPlanVideos } from './health/planVideos'
import { addFilms } from './media/films'
import { addManual } from './media/manual'
import { picture } from './media/pictures'
import { commandsPage } from './media/webPages'
import { objectStore } from './objectStore'
import { addSampleBeans } from './points/samples'
import { accountRoutes } from './routes/account'
import { adviserServiceRoutes } from './routes/care/adviserServices'
import { adviserRoutes } from './routes/care/advisers'
import { bookingRoutes } from './routes/care/booking'
import { consultationRoutes } from './routes/care/consultations'
import { doctorChatRoutes } from './routes/care/doctorChat'
import { doctorRoutes } from './routes/care/doctors'
import { serviceOrderRoutes } from './routes/care/serviceOrders'
import { talkRoutes } from './routes/care/talks'
import { communityRoutes } from './routes/community/community'
import { memberRoutes } from './routes/community/members'
import { postRoutes } from './routes/community/posts'
import { questionRoutes } from './routes/community/questions'
import { reactionRoutes } from './routes/community/reactions'
import { tribeContentRoutes } from './routes/community/tribeContents'
import { tribeRoutes } from './routes/community/tribes'
import { firmwareService } from './routes/firmware'
import { birdGameRoutes } from './routes/games/birdGame'
import { gameRoutes } from './routes/games/games'
import { matchRoutes } from './routes/games/matches'
import { pointsCentreRoutes } from './routes/games/pointsCentre'
import { rankingRoutes } from './routes/games/rankings'
import { treeRoutes } from './routes/games/trees'
import { actionPlanRoutes } from './routes/health/actionPlan'
import { assessmentRoutes } from './routes/health/assessment'
import { asthmaDiaryRoutes } from './routes/health/asthmaDiary'
import { asthmaScaleRoutes } from './routes/health/asthmaScales'
import { breathReportRoutes } from './routes/health/breathReports'
import { exerciseRoutes } from './routes/health/exercise'
import { inhalerRoutes } from './routes/health/inhalers'
import { overviewRoutes } from './routes/health/overview'
import { planRoutes } from './routes/health/plan'
import { planVideoRoutes } from './routes/health/planVideos'
import { postedReportRoutes } from './routes/health/postedReports'
import { prescriptionRoutes } from './routes/health/prescription'
import { reportListRoutes } from './routes/health/reportLists'
import { sceneRoutes } from './routes/health/scenes'
import { trainingRoutes } from './routes/health/training'
import { trendRoutes } from './routes/health/trends'
import { homeRoutes } from './routes/home'
import { locationService } from './routes/location'
import { messageRoutes } from './routes/messages'
import { newsRoutes } from './routes/news'
import { personRoutes } from './routes/persons'
import { addressRoutes } from './routes/shop/addresses'
import { cancelOrderRoutes } from './routes/shop/cancelOrder'
import { cartRoutes } from './routes/shop/cart'
import { pay, paymentPage, paymentRoutes } from './routes/shop/payments'
import { pointsShopRoutes } from './routes/shop/pointsShop'
import { servicePackRoutes } from './routes/shop/servicePack'
import { shopOrderRoutes } from './routes/shop/shopOrders'
import { miniProgram, shopProductRoutes } from './routes/shop/shopProducts'
import { speechService } from './routes/speech'
import { textRoutes } from './routes/texts'
import { uploadRoutes } from './routes/uploads'
import { webPageRoutes } from './routes/webPages'
import { addSampleAccount } from './sampleAccount'
import { addSampleMessages } from './sampleMessages'
import { servicesPage } from './services'
import { addSampleShop } from './shop/samples'
import { createState } from './state'
import { defaultKeyText } from './wire'

/**
 * What the stand-in answers, group by group: each is a module of `routes`. Beans move through `changeBeans` alone, and
 * what a task counts is told to `taskDone`. What doctors, advisers, the shop and other players do goes through
 * `otherSide.ts`, by itself or from the consulting room at "/standin/room"; it sends the user a message about it.
 */
const groups: ((api: Api) => void)[] = [
  accountRoutes,
  actionPlanRoutes,
  addressRoutes,
  adviserRoutes,
  adviserServiceRoutes,
  assessmentRoutes,
  asthmaDiaryRoutes,
  asthmaScaleRoutes,
  bookingRoutes,
  breathReportRoutes,
  cancelOrderRoutes,
  cartRoutes,
  communityRoutes,
  doctorChatRoutes,
  doctorRoutes,
  consultationRoutes,
  exerciseRoutes,
  gameRoutes,
  birdGameRoutes,
  homeRoutes,
  inhalerRoutes,
  matchRoutes,
  memberRoutes,
  messageRoutes,
  newsRoutes,
  overviewRoutes,
  paymentRoutes,
  personRoutes,
  planRoutes,
  planVideoRoutes,
  pointsCentreRoutes,
  pointsShopRoutes,
  postedReportRoutes,
  postRoutes,
  prescriptionRoutes,
  rankingRoutes,
  reactionRoutes,
  reportListRoutes,
  sceneRoutes,
  serviceOrderRoutes,
  // Some of its samples are about orders.
  questionRoutes,
  servicePackRoutes,
  shopOrderRoutes,
  shopProductRoutes,
  talkRoutes,
  textRoutes,
  trainingRoutes,
  treeRoutes,
  trendRoutes,
  tribeContentRoutes,
  tribeRoutes,
  uploadRoutes,
  webPageRoutes,
]

interface StandInOptions {
  keyText?: string
  /** Gets the lines for the terminal, SMS codes above all. */
  print?: (line: string) => void
  /** Gets the sockets. */
  server?: UpgradingServer | null
}

export function createStandIn({
  keyText = defaultKeyText,
  print = console.log,
  server,
}: StandInOptions = {}): Hono<Bindings> {
  const faults = new Faults()
  const start = () => {
    const state = createState(print)
    addSampleAccount(state)
    addFilms(state)
    addManual(state)
    addPlanVideos(state)
    addSampleShop(state)
    addSampleBeans(state)
    const { api, app } = createApi(state, faults, keyText)
    for (const addRoutes of groups) addRoutes(api)
    // They are about what is there by now.
    addSampleMessages(state)
    // Whatever the samples wait for takes somebody in the consulting room.
    state.actAlone = true
    return { state, app }
  }
  let current = start()

  const allWell = { code: 0, message: '网络不可用，请稍后再试' }
  const state = () => current.state
  const chatLine = new ChatLine(state, faults)
  if (server) chatLine.listenOn(server)
  const controls = {
    state,
    faults,
    cutSockets: () => chatLine.cut(),
    backupStatus: allWell,
    reset: () => {
      faults.clear()
      controls.backupStatus = allWell
      current = start()
    },
  }

  const standIn = new Hono<Bindings>({ strict: false })
  // By the clock that it writes its times with, which tests can set.
  standIn.use(async (context, next) => {
    await next()
    context.header('date', new Date().toUTCString())
  })
  // The pictures of consultations lie below the address of the requests.
  standIn.get('/api/images/*', (context) =>
    picture(context, current.state, context.req.path.replace(/^\/api\//, '')),
  )
  standIn.all('/api/*', (context) => current.app.fetch(context.req.raw, context.env))
  standIn.route('/standin', controlPaths(controls))
  standIn.get('/backup/api_default_data.json', (context) => context.json(controls.backupStatus))
  standIn.get('/img/*', (context) =>
    picture(context, current.state, context.req.path.replace(/^\/img\//, '')),
  )
  standIn.post('/tts/tts', speechService)
  standIn.get('/location/reverse_geocoding/v3', locationService)
  const firmware = firmwareService()
  standIn.route('/firmware', firmware.service)
  standIn.route('/firmware-files', firmware.fileHost)
  standIn.route('/oss', objectStore(controls.state))
  standIn.get('/h5/services', () => servicesPage(current.state))
  standIn.get('/h5/commands', commandsPage)
  standIn.get('/h5/miniprogram', (context) => miniProgram(context.req.query('product_id') ?? ''))
  standIn.get('/h5/pay/:method/:number', (context) => {
    const { method, number } = context.req.param()
    return paymentPage(current.state, method, number)
  })
  standIn.post('/h5/pay/:method/:number', (context) => {
    const { method, number } = context.req.param()
    return context.json(pay(current.state, method, number))
  })
  return standIn
}
