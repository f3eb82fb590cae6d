import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../../standin/testing'
import { deviceManager } from '../../../device'
import { setDevicePromptSound } from '../../../media/speech'
import { openPage } from '../../../navigation/navigator'
import { testPage } from '../../../navigation/testPage'
import { beginUserSession } from '../../../session/session'
import { layerStack } from '../../../ui/layers/LayerStack'
import { askUser } from '../../../ui/overlays/appDialog'
import { toasts } from '../../../ui/overlays/toast'
import { steady } from '../../breath/testBreaths'
import type { MeasurementDetailArgs } from '../../pages'
import { InhalerDevice } from '../InhalerDevice'
import { InhalerAssessmentModel } from './InhalerAssessmentModel'

vi.mock(import('../../../navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
}))
vi.mock(import('../../../ui/overlays/appDialog'), async (original) => ({
  ...(await original()),
  askUser: vi.fn(),
}))
vi.mock('../../../platform/wakeLock', () => ({ keepScreenOn: () => () => {} }))
vi.mock('../../../platform/visibility', () => ({
  onVisibilityChange: () => () => {},
  whenVisible: async () => {},
}))

const SAVE = 'partner/medicine/breath/save'
const spray = InhalerDevice.fromJson({ id: 1, type_title: 'pMDI' })
const mist = InhalerDevice.fromJson({ id: 2, type_title: 'SMI' })
const powder = InhalerDevice.fromJson({ id: 3, type_title: 'DPI' })

const standIn = serveRequests()
const close = vi.fn(() => model.dispose())
let model: InhalerAssessmentModel
/** What the details page got each time, as it was then. */
let details: string[]
/** Closes the details page. */
let answer: (answer?: true | number) => void

beforeEach(async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] })
  await beginUserSession(await standIn.token())
  setDevicePromptSound(false)
  connect(true)
  details = []
  vi.mocked(openPage).mockImplementation((_, args) => {
    const { inhaler, plan } = args as unknown as MeasurementDetailArgs
    details.push(
      `${inhaler.id}: ${plan.map(({ list, plan: done }) => `${list.length}${done ? ' done' : ''}`)}`,
    )
    return new Promise((resolve) => {
      answer = resolve as typeof answer
    })
  })
  vi.mocked(askUser).mockReset().mockResolvedValue(true)
  close.mockClear()
})

afterEach(() => {
  model.dispose()
  layerStack.set([])
  vi.useRealTimers()
})

function connect(connected: boolean) {
  deviceManager.connections.tovu.connected = connected
  deviceManager.notify()
}

function open(...inhalers: InhalerDevice[]) {
  model = new InhalerAssessmentModel(testPage({ inhalers }, close))
  model.start()
}

/** A litre per second, until nothing more goes in. */
const flows = [...steady(1, 60), ...steady(0, 15)]
const inhale = (samples = flows) => {
  for (const [point, flow] of samples.entries()) model.inhalation.onBreathePoint(1, point, 5, flow)
}
const inhaleAndHold = () => {
  inhale()
  model.inhalation.endHold()
}
/** Once it has been uploaded, and the patient has breathed out. */
const detailsOpen = (times: number) =>
  vi.waitFor(
    () => {
      vi.advanceTimersByTime(500)
      expect(details).toHaveLength(times)
    },
    { interval: 10 },
  )
const posted = () => standIn.requests(SAVE)

test.each<[string, InhalerDevice[], (true | number | undefined)[], string[]]>([
  [
    'the next one, and again the one just inhaled from',
    [spray, powder],
    [true, undefined, undefined],
    ['1: 1,0', '3: 1 done,1', '3: 1 done,2', '3: 1 done,3 done'],
  ],
  [
    'three of the first, and one chosen in the comparison',
    [spray, powder],
    [undefined, undefined, undefined, 1, true],
    ['1: 1,0', '1: 2,0', '1: 3 done,0', '3: 3 done,1', '1: 4,1', '3: 4 done,2'],
  ],
  [
    'from one chosen in the comparison to another',
    [spray, mist, powder],
    [true, true, 1, 3, undefined],
    [
      '1: 1,0,0',
      '2: 1 done,1,0',
      '3: 1 done,1 done,1',
      '1: 2,1 done,1',
      '3: 2,1 done,2',
      '3: 2,1 done,3 done',
    ],
  ],
])('the details say how it goes on: %s', async (_, inhalers, answers, expected) => {
  open(...inhalers)
  for (const [index, next] of [...answers, undefined].entries()) {
    inhaleAndHold()
    await detailsOpen(index + 1)
    if (index < answers.length) answer(next)
    await vi.waitFor(() => expect(model.inhalation.end).toBe(index < answers.length ? undefined : 'measured'))
  }
  expect(details).toEqual(expected)
  const records = await posted()
  expect(records.map(({ data }) => `${data.apparatus_id}`)).toEqual(expected.map((text) => text[0]))
  expect(new Set(records.map(({ data }) => data.group_key)).size).toBe(1)
})

const moments = {
  'before the breath': () => {},
  'in the middle of it': () => inhale(steady(1, 20)),
  'while it is held': () => inhale(),
  'while it is uploaded': inhaleAndHold,
}
type Moment = keyof typeof moments

test.each<[Moment, boolean]>([
  ['before the breath', false],
  ['in the middle of it', false],
  ['while it is held', true],
  ['while it is uploaded', true],
])('a trainer lost %s: the details can still be read is %s', async (moment, readable) => {
  open(spray)
  moments[moment]()
  connect(false)
  if (readable) {
    model.inhalation.endHold()
    await detailsOpen(1)
    expect(close).not.toHaveBeenCalled()
    answer()
  }
  await vi.waitFor(() => expect(close).toHaveBeenCalledOnce())
  expect(toasts.current()?.text).toBe('设备已断开')
})

test.each<[Moment, number]>([
  ['in the middle of it', 0],
  ['while it is held', 0],
  ['while it is uploaded', 1],
])('who leaves %s is not followed by details', async (moment, records) => {
  open(spray)
  moments[moment]()
  model.back()
  await vi.advanceTimersByTimeAsync(5000)
  await vi.waitFor(async () => expect(await posted()).toHaveLength(records))
  expect(details).toEqual([])
})

test('a failed upload is repeated, or leaves the page idle until the patient goes on', async () => {
  await standIn.fail({ kind: 'answer', path: SAVE, code: 0, times: 2 })
  vi.mocked(askUser).mockResolvedValueOnce(true).mockResolvedValueOnce(false)
  open(spray)
  for (const state of ['busy', 'idle']) {
    inhaleAndHold()
    await vi.waitFor(() => expect(askUser).toHaveBeenCalledTimes(state === 'busy' ? 1 : 2))
    await vi.waitFor(() => expect(model.viewState).toBe(state))
  }
  expect(model.inhalation.end).toBe('measured')
  model.goOn()
  inhaleAndHold()
  await detailsOpen(1)
  expect(details).toEqual(['1: 1'])
})

test('the back key loses no inhalation that is being uploaded', async () => {
  const letGo = standIn.holdAnswer(SAVE)
  open(spray)
  inhaleAndHold()
  await vi.waitFor(() => layerStack.top!.back())
  letGo()
  await detailsOpen(1)
  expect(details).toEqual(['1: 1'])
})

test('who leaves the last details without a decision finds the way back to them', async () => {
  open(spray)
  for (const times of [1, 2, 3]) {
    inhaleAndHold()
    await detailsOpen(times)
    answer()
    await vi.waitFor(() =>
      expect(model.inhalation.end === undefined || model.viewState === 'idle').toBe(true),
    )
  }
  model.goOn()
  await detailsOpen(4)
  expect(details.at(-1)).toBe('1: 3 done')
})
