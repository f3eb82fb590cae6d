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
import { actionPlanRoutes } from './routes/actionPlan'
import { addressRoutes } from './routes/addresses'
import { adviserServiceRoutes } from './routes/adviserServices'
import { adviserRoutes } from './routes/advisers'
import { assessmentRoutes } from './routes/assessment'
import { asthmaDiaryRoutes } from './routes/asthmaDiary'
import { asthmaScaleRoutes } from './routes/asthmaScales'
import { birdGameRoutes } from './routes/birdGame'
import { bookingRoutes } from './routes/booking'
import { breathReportRoutes } from './routes/breathReports'
import { cancelOrderRoutes } from './routes/cancelOrder'
import { cartRoutes } from './routes/cart'
import { communityRoutes } from './routes/community'
import { consultationRoutes } from './routes/consultations'
import { doctorChatRoutes } from './routes/doctorChat'
import { doctorRoutes } from './routes/doctors'
import { exerciseRoutes } from './routes/exercise'
import { firmwareService } from './routes/firmware'
import { gameRoutes } from './routes/games'
import { homeRoutes } from './routes/home'
import { inhalerRoutes } from './routes/inhalers'
import { locationService } from './routes/location'
import { matchRoutes } from './routes/matches'
import { memberRoutes } from './routes/members'
import { messageRoutes } from './routes/messages'
import { newsRoutes } from './routes/news'
import { overviewRoutes } from './routes/overview'
import { pay, paymentPage, paymentRoutes } from './routes/payments'
import { personRoutes } from './routes/persons'
import { planRoutes } from './routes/plan'
import { planVideoRoutes } from './routes/planVideos'
import { pointsCentreRoutes } from './routes/pointsCentre'
import { pointsShopRoutes } from './routes/pointsShop'
import { postedReportRoutes } from './routes/postedReports'
import { postRoutes } from './routes/posts'
import { prescriptionRoutes } from './routes/prescription'
import { questionRoutes } from './routes/questions'
import { rankingRoutes } from './routes/rankings'
import { reactionRoutes } from './routes/reactions'
import { reportListRoutes } from './routes/reportLists'
import { sceneRoutes } from './routes/scenes'
import { serviceOrderRoutes } from './routes/serviceOrders'
import { servicePackRoutes } from './routes/servicePack'
import { shopOrderRoutes } from './routes/shopOrders'
import { miniProgram, shopProductRoutes } from './routes/shopProducts'
import { speechService } from './routes/speech'
import { talkRoutes } from './routes/talks'
import { textRoutes } from './routes/texts'
import { trainingRoutes } from './routes/training'
import { treeRoutes } from './routes/trees'
import { trendRoutes } from './routes/trends'
import { tribeContentRoutes } from './routes/tribeContents'
import { tribeRoutes } from './routes/tribes'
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
