import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../../standin/testing'
import { playingClip } from '../../../media/sound'
import { TestAudio } from '../../../media/sound/testAudio'
import { testPage } from '../../../navigation/testPage'
import { writeStoredInt } from '../../../platform/stored'
import { beginUserSession } from '../../../session/session'
import { askUser } from '../../../ui/overlays/appDialog'
import { toasts } from '../../../ui/overlays/toast'
import { chooseAmount } from '../../../ui/pickers/chooseFromSheet'
import type { PlanTaskArgs } from '../pages'
import { BreathPhase } from './breathingStep'
import { chooseScene } from './chooseScene'
import { MeditationModel } from './MeditationModel'
import type { RelaxationModel } from './RelaxationModel'
import { SleepAidModel } from './SleepAidModel'

vi.mock(import('../../../ui/overlays/appDialog'), async (original) => ({
  ...(await original()),
  askUser: vi.fn(),
}))
vi.mock(import('../../../ui/pickers/chooseFromSheet'), async (original) => ({
  ...(await original()),
  chooseAmount: vi.fn(),
}))
vi.mock('./chooseScene', () => ({ chooseScene: vi.fn() }))
vi.mock('../../../platform/wakeLock', () => ({ keepScreenOn: () => () => {} }))
let hide = () => {}
vi.mock('../../../platform/visibility', () => ({
  onVisibilityChange: (react: (hidden: boolean) => void) => {
    hide = () => react(true)
    return () => {}
  },
}))

const SCENES = 'plan/scene/list'
const standIn = serveRequests()
const close = vi.fn()
let model: RelaxationModel

beforeEach(async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'performance', 'Date'] })
  vi.mocked(askUser).mockReset()
  close.mockReset()
  await beginUserSession(await standIn.token())
})

afterEach(() => {
  model.dispose()
  vi.useRealTimers()
})

async function open<M extends RelaxationModel>(opened: M): Promise<M> {
  model = opened
  model.start()
  await vi.waitFor(() => expect(model.scenes.viewState).not.toBe('busy'))
  return opened
}

const task = { record: { id: 7 }, planDate: '2026-03-09' }
const openSleepAid = (args?: PlanTaskArgs) => open(new SleepAidModel(testPage(args, close)))
const openMeditation = () => open(new MeditationModel(testPage(undefined, close)))

const breathe = (seconds: number) => vi.advanceTimersByTime(1000 * seconds)
const reports = () => standIn.requests('plan/complete')

test.each([
  ['for today', '2026-03-09T23:00', { id: 7, is_sign: false }],
  ['for the day before', '2026-03-10T21:00', { id: 7, is_sign: true, plan_date: '2026-03-09' }],
  ['past midnight', '2026-03-09T23:59', { id: 7, is_sign: true, plan_date: '2026-03-09' }],
])('a whole set %s is reported once, for the day of the plan', async (_, now, report) => {
  vi.setSystemTime(now)
  const page = await openSleepAid(task)
  page.toggle()
  breathe(87)
  expect(page).toMatchObject({ left: 1, step: { phase: BreathPhase.exhale, countdown: 0 } })
  breathe(1)
  expect(page).toMatchObject({ left: 4, isRunning: false })
  expect(toasts.current()?.text).toBe('本次锻炼已完成')
  breathe(100)
  await vi.waitFor(async () => expect((await reports()).map(({ data }) => data)).toEqual([report]))
  await page.back()
  expect(close).toHaveBeenCalled()
  expect(askUser).not.toHaveBeenCalled()
})

test('a set without a plan is reported to nobody', async () => {
  const page = await openSleepAid()
  vi.mocked(chooseAmount).mockResolvedValue(1)
  await page.chooseRepetitions()
  page.toggle()
  breathe(22)
  expect(page).toMatchObject({ left: 1, isRunning: false })
  expect(await reports()).toEqual([])
})

test.each<[string, (page: SleepAidModel) => unknown]>([
  ['a tap', (page) => page.toggle()],
  ['another app', () => hide()],
  ['another page', (page) => page.covered()],
  ['the question whether to end it', (page) => page.back()],
  ['a call', () => TestAudio.player.pause()],
])(
  '%s stops the breathing, with or without music, and it begins again with an inhalation',
  async (name, stop) => {
    const page = await openSleepAid(task)
    if (name !== 'a call') page.scene = { ...page.scene!, music: '' }
    page.toggle()
    breathe(30)
    await stop(page)
    breathe(100)
    expect(page).toMatchObject({ left: 3, isRunning: false })
    expect(playingClip.state).toBe('paused')
    page.toggle()
    expect(page).toMatchObject({ left: 3, step: { phase: BreathPhase.inhale, countdown: 4 } })
    expect(await reports()).toEqual([])
  },
)

test('a browser without sound harms no exercise', async () => {
  TestAudio.refusal = new DOMException('', 'NotAllowedError')
  const page = await openSleepAid()
  page.toggle()
  await vi.waitFor(() => expect(page.music).toBe('failed'))
  expect(page.isRunning).toBe(true)
  TestAudio.refusal = undefined
})

test('meditation begins with the scene chosen last, and rests while the user is asked whether to end', async () => {
  const first = await openMeditation()
  expect(playingClip).toMatchObject({ clip: first.scenes.items[0]!.music, state: 'playing' })
  vi.mocked(chooseScene).mockResolvedValue(first.scenes.items[4]!)
  await first.chooseScene()
  first.dispose()
  expect(playingClip.clip).toBeUndefined()

  const page = await openMeditation()
  expect(page.scene).toEqual(first.scenes.items[4])
  expect(page.music).toBe('playing')
  vi.mocked(askUser).mockImplementation(async () => {
    expect(page.music).toBe('paused')
    return false
  })
  await page.back()
  expect(page.music).toBe('playing')
  expect(close).not.toHaveBeenCalled()
  writeStoredInt('Meditation', 0)
})

test('a tap plays the scene chosen last from its beginning, whatever was heard before, and never pauses', async () => {
  const page = await openMeditation()
  const [first, second] = page.scenes.items
  for (const prepare of [() => {}, () => page.covered()]) {
    TestAudio.player.currentTime = 9
    prepare()
    page.play()
    expect(page.music).toBe('playing')
    expect(TestAudio.player.currentTime).toBe(0)
  }

  // It came with a later page of scenes, and has no music.
  page.scenes.items = [first!, { ...second!, id: 799, music: '' }]
  writeStoredInt('Meditation', 799)
  page.play()
  expect(page.scene?.id).toBe(799)
  expect(playingClip.clip).toBeUndefined()
  writeStoredInt('Meditation', 0)
})

test('meditation that ends behind the question whether to end it stays silent', async () => {
  const page = await openMeditation()
  vi.mocked(askUser).mockImplementation(async () => {
    page.dispose()
    return false
  })
  await page.back()
  expect(playingClip.clip).toBeUndefined()
})

test('music of scenes that come late doesn’t begin behind another page', async () => {
  const opening = openMeditation()
  model.covered()
  const page = await opening
  expect(page.scene).toBeDefined()
  expect(page.music).toBeUndefined()
})

test('a page of scenes that failed is asked for again, and only the last one ends the list', async () => {
  const { scenes } = await openMeditation()
  await standIn.fail({ kind: 'status', path: SCENES, times: 1 })
  await scenes.loadMore()
  expect(scenes).toMatchObject({ footer: 'failed', currentPage: 1 })
  await scenes.loadMore()
  expect(scenes).toMatchObject({ footer: 'noMore', currentPage: 2 })
  expect(new Set(scenes.items.map(({ id }) => id)).size).toBe(24)
})
