/*
 * Takes the form for a question from opening to its end, with requests answered by a test back end
 * and the dialogs by mocks. Most care goes to answers that get lost: the question may have
 * arrived, so a later try has to find it instead of adding another. `asked` tells how many
 * requests for a new question were made, and `openPage` and `close` tell where the user ended up.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { apiGet, recordsOf } from '../../api'
import { openPage } from '../../navigation/navigator'
import { testPage } from '../../navigation/testPage'
import { beginUserSession } from '../../session/session'
import { layerStack } from '../../ui/layers/LayerStack'
import { showAppDialog } from '../../ui/overlays/appDialog'
import type { Overlay } from '../../ui/overlays/overlay'
import { toasts } from '../../ui/overlays/toast'
import { TribeQuestion } from '../content/TribeQuestion'
import { MyQuestionsPage } from '../pages'
import { AskQuestionModel } from './AskQuestionModel'
import { acceptsQuestionRules } from './acceptsQuestionRules'
import { chooseAnonymity } from './chooseAnonymity'
import { showNotOpen } from './showNotOpen'

// Only `openPage` is replaced; the rest of the module stays real.
vi.mock(import('../../navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
}))
vi.mock(import('../../ui/overlays/appDialog'), async (original) => ({
  ...(await original()),
  showAppDialog: vi.fn(),
}))
vi.mock('./acceptsQuestionRules')
vi.mock('./chooseAnonymity')
vi.mock('./showNotOpen')
vi.mock('../../platform/askBeforeUnload')

vi.stubGlobal('navigator', { onLine: true })

const standIn = serveRequests()
const close = vi.fn()

beforeEach(async () => {
  // A new one for each test, so that pages of earlier tests don't hear `leaveApp`.
  vi.stubGlobal('document', new EventTarget())
  vi.clearAllMocks()
  vi.mocked(showAppDialog).mockReturnValue({ closed: Promise.resolve() } as Overlay)
  // Unless a test says otherwise, the user agrees to the rules and doesn't ask to be anonymous.
  vi.mocked(acceptsQuestionRules).mockResolvedValue(true)
  vi.mocked(chooseAnonymity).mockResolvedValue(false)
  await beginUserSession(await standIn.token())
})
afterEach(() => layerStack.set([]))

const doctorId = '801'
const filledIn = { title: '能跑步吗？', text: '慢跑十分钟就气短。', age: '62' }

/**
 * Returns before the rewards and the tribe are loaded, so `ask` may have to find the tribe itself.
 */
function openForm(oldQuestionId = '') {
  const model = new AskQuestionModel(testPage({ doctorId, oldQuestionId }, close))
  model.start()
  model.set(filledIn)
  return model
}

const asked = () => standIn.requests('tribe/question/add')
/**
 * As when the phone puts the app into the background: a model opened afterwards has to find the
 * texts again.
 */
const leaveApp = () => Object.assign(document, { hidden: true }).dispatchEvent(new Event('visibilitychange'))

test('a question without a reward is sent, and its form closes', async () => {
  await openForm().ask()
  expect(await asked()).toMatchObject([
    { data: { tribe_id: 301, doctor_id: doctorId, age: '62', reward: 0 } },
  ])
  expect(close).toHaveBeenCalledOnce()
  expect(openPage).not.toHaveBeenCalled()
})

test('one with a reward leads on to its payment', async () => {
  const model = openForm()
  model.set({ reward: 5 })
  await model.ask()
  expect(openPage).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({ name: 'QuestionPaymentPage' }),
    { orderNo: expect.stringMatching(/^\d+$/), tribeId: 301, total: '5.0', service: 0 },
    { replace: model.page },
  )
})

// With 0 lost searches the single try misses the answer and still finds the question. With 1 the
// loop runs twice: the first search is lost as well, and only the second try finds what has
// arrived. Both end with one request for a new question.
test.each([
  ['that is known at once', 0],
  ['the next try finds out', 1],
])('a question whose answer got lost isn’t asked twice: %s', async (_, lostSearches) => {
  standIn.loseAnswer('question/add')
  const model = openForm()
  model.set({ reward: 5 })
  for (let tries = 0; tries <= lostSearches; tries++) {
    expect(openPage).not.toHaveBeenCalled()
    if (tries < lostSearches) standIn.loseAnswer('question/select')
    await model.ask()
  }
  expect(await asked()).toHaveLength(1)
  expect(vi.mocked(openPage).mock.lastCall![1]).toMatchObject({ orderNo: expect.stringMatching(/^\d+$/) })
})

test.each([
  ['anonymous', () => vi.mocked(chooseAnonymity).mockResolvedValue(true)],
  ['the only one to read the answer', (model: AskQuestionModel) => model.set({ visible: 1 })],
  ['one who pays for the answer', (model: AskQuestionModel) => model.set({ reward: 5 })],
])('who would now rather be %s is told that the question has already arrived', async (_, choose) => {
  // Losing the search too leaves the first try without a result, so that the user can change their
  // mind before the second one.
  for (const path of ['question/add', 'question/select']) standIn.loseAnswer(path)
  const model = openForm()
  await model.ask()
  choose(model)
  await model.ask()
  expect(await asked()).toHaveLength(1)
  expect(close).not.toHaveBeenCalled()
  // The question stands as first sent, so the user comes to their list instead of the payment,
  // even in the case with a reward.
  expect(openPage).toHaveBeenCalledExactlyOnceWith(
    MyQuestionsPage,
    { tribeId: '301', index: 0 },
    { replace: model.page },
  )
  expect(showAppDialog).toHaveBeenCalledOnce()
})

test('who goes on with a question after the phone has closed the app doesn’t ask it twice', async () => {
  for (const path of ['question/add', 'question/select']) standIn.loseAnswer(path)
  const model = openForm()
  model.set({ reward: 5, visible: 1 })
  await model.ask()
  leaveApp()

  // Opened for the same doctor, which is what the texts are kept under. The lost try comes back
  // with them, so the new model's sender can search for it.
  const again = new AskQuestionModel(testPage({ doctorId }, close))
  again.start()
  await vi.waitFor(() => expect(again.entries).toMatchObject({ ...filledIn, reward: 5, visible: 1 }))
  await again.ask()
  expect(await asked()).toHaveLength(1)
  expect(vi.mocked(openPage).mock.lastCall![0]).toMatchObject({ name: 'QuestionPaymentPage' })
})

test('the same question can be asked again later, even if the first try breaks off', async () => {
  await openForm().ask()
  // An hour later the earlier question has the same words, but mustn't be taken for the one that
  // has just broken off. Only the date is faked.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 3_600_000 })
  await standIn.fail({ kind: 'status', path: 'tribe/question/add', times: 1 })
  const model = openForm()
  await model.ask()
  await model.ask()
  vi.useRealTimers()
  // The first question, the try that broke off and its repetition.
  expect(await asked()).toHaveLength(3)
})

// Undefined means that no choice was made. False wouldn't do here, for it's the answer of someone
// who lets their name be shown.
test.each([
  ['doesn’t agree', () => vi.mocked(acceptsQuestionRules).mockResolvedValue(false)],
  ['leaves open whether to be named', () => vi.mocked(chooseAnonymity).mockResolvedValue(undefined)],
])('who %s asks nothing', async (_, decide) => {
  decide()
  await openForm().ask()
  expect(await asked()).toEqual([])
})

// Only a status that is given and isn't 1 counts as a refusal; '1' as text is as good as the
// number. Without data the answer is made a failed one, and the question is still sent.
test.each([
  ['has none open', { service_status: 2 }, false],
  ['takes them', { service_status: '1' }, true],
  ['doesn’t say', {}, true],
  ['can’t be asked', undefined, true],
])('a doctor who %s is asked only if they take questions', async (_, data, isAsked) => {
  await standIn.fail({ kind: 'answer', path: 'tribe/info', code: data ? 1 : 0, data })
  const model = openForm()
  // With a reward a sent question leads on to its payment instead of closing the form. A refused
  // one leaves the form open since something is written in it, so `close` isn't called in any of
  // the cases.
  model.set({ reward: 20 })
  await model.ask()
  expect(await asked()).toHaveLength(isAsked ? 1 : 0)
  expect(vi.mocked(showNotOpen).mock.calls.length > 0).toBe(!isAsked)
  expect(close).not.toHaveBeenCalled()
})

// The first failure is for the search when the page opens, which is only logged. The second is for
// the one within `ask`, whose message the user sees. The next `ask` gets through.
test('a question whose tribe isn’t known waits until it is', async () => {
  await standIn.fail({
    path: 'user/doctors/doctordetail',
    kind: 'answer',
    code: 0,
    message: '稍后再试',
    times: 2,
  })
  const model = openForm()
  await model.ask()
  expect(toasts.current()?.text).toBe('稍后再试')
  expect(await asked()).toEqual([])
  await model.ask()
  expect(await asked()).toMatchObject([{ data: { tribe_id: 301 } }])
})

test('who asks again keeps what they have already written of it anew', async () => {
  const reply = await apiGet('tribe/question/select', { tribe_id: 0, is_user: 1, type: 3, page: 1 })
  const [old] = recordsOf(reply, TribeQuestion)
  const model = new AskQuestionModel(testPage({ doctorId, oldQuestionId: String(old!.id) }))
  model.start()
  // Written before the old question has arrived, so it has to outlast it; the fields left alone
  // take the old values. The reward isn't taken over and begins at 0.
  model.set({ title: '还是想问' })
  await vi.waitFor(() => expect(model.entries.text).toBe(old!.content!.fulltext))
  expect(model.entries).toMatchObject({ title: '还是想问', age: String(old!.age), reward: 0 })

  // It stays one question if they come back by another way once the phone has closed the app.
  leaveApp()
  const next = new AskQuestionModel(testPage({ doctorId }))
  next.start()
  await vi.waitFor(() => expect(next.entries).toEqual(model.entries))
})

test('rewards that couldn’t be loaded can be asked for again', async () => {
  // Fails just the loading that `start` sets off; the one called by hand succeeds.
  await standIn.fail({ path: 'tribe/question/rewardlist', kind: 'status', times: 1 })
  const model = openForm()
  await vi.waitFor(() => expect(model.lacksRewards).toBe(true))
  await model.loadRewards()
  expect(model).toMatchObject({ lacksRewards: false, rewards: { length: 5 } })
})
