import 'fake-indexeddb/auto'
import '../../../platform/testLocks'
import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../../standin/testing'
import { deviceManager } from '../../../device'
import { TrainerConnectPage } from '../../../device/pages'
import { openPage } from '../../../navigation/navigator'
import { testPage } from '../../../navigation/testPage'
import { currentPatient, patients } from '../../../session/patients'
import { beginUserSession } from '../../../session/session'
import { unsentResult, unsentResults } from '../../../store'
import { hideToast, toasts } from '../../../ui/overlays/toast'
import { InhalerAssessmentScreen, InhalerChecklistScreen } from '../../pages'
import { InhalerDevice } from '../InhalerDevice'
import { InhalerChecklistModel } from './InhalerChecklistModel'
import { InhalerDeviceChoiceModel } from './InhalerDeviceChoiceModel'

vi.mock(import('../../../navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
}))

const LIST = 'partner/medicine/apparatus/list'
const standIn = serveRequests()
const { tovu } = deviceManager.connections

beforeEach(async () => {
  vi.mocked(openPage).mockReset()
  Object.assign(tovu, { connected: true, permission: { medicine_test: 0 } })
  await beginUserSession(await standIn.token())
  hideToast()
})

async function openChoice() {
  const page = new InhalerDeviceChoiceModel(testPage())
  page.start()
  await vi.waitFor(() => expect(page.list.viewState).toBe('idle'))
  const search = (text: string) => {
    page.setSearchText(text)
    return page.search()
  }
  return { page, search, tick: (at: number) => page.toggle(page.list.items[at]!) }
}

test('up to three inhalers are chosen, over several searches, and go on in the order of their ticks', async () => {
  const { page, search, tick } = await openChoice()
  page.goOn()
  expect(toasts.current()?.text).toBe('至少选择一个装置')

  const [spray, mist, powder] = page.list.items
  tick(2)
  await search('沙丁胺醇')
  expect(page.list.items).toEqual([spray])
  tick(0)
  await search('')
  tick(4)
  tick(1)
  expect(page.isFull).toBe(true)
  tick(4)
  tick(1)
  page.goOn()
  expect(openPage).toHaveBeenCalledExactlyOnceWith(InhalerChecklistScreen, {
    inhalers: [powder, spray, mist],
  })
})

test.each([
  ['系统维护中', '系统维护中'],
  ['获取数据失败', ''],
])('a search that fails says "%s" and leaves the list as it was', async (shown, message) => {
  const { page, search } = await openChoice()
  const { items } = page.list
  await standIn.fail({ kind: 'answer', path: LIST, message, times: 1 })
  await search('沙丁胺醇')
  expect(toasts.current()?.text).toBe(shown)
  expect(page.list.items).toEqual(items)
})

test('another person is offered inhalers of their own', async () => {
  const { page, tick } = await openChoice()
  tick(0)
  const other = patients.list.find((person) => person !== patients.current)!
  patients.choose(other)
  expect(page.chosen).toEqual([])
  await vi.waitFor(async () =>
    expect((await standIn.requests(LIST)).at(-1)).toMatchObject({ data: { jzrid: other.id } }),
  )
})

const inhalers = [InhalerDevice.fromJson({ name: '软雾吸入剂' })]

const barred = '当前设备不支持评估,请更换设备'

test.each([
  ['a trainer that may measure inhalers', { permission: { medicine_test: 0 } }, InhalerAssessmentScreen],
  ['no trainer', { connected: false }, TrainerConnectPage],
  ['one that may not', { permission: { medicine_test: 1 } }, barred],
  ['one of which nothing is known', { permission: null }, barred],
  ['one of which nobody can be asked', { permission: undefined }, '当前网络状态不佳,请检查网络'],
])('with %s the checklist leads on, or says why not', async (_, trainer, outcome) => {
  Object.assign(tovu, trainer)
  await new InhalerChecklistModel(testPage({ inhalers })).begin()
  const opened = vi.mocked(openPage).mock.calls.map(([page]) => page)
  expect([...opened, toasts.current()?.text].filter(Boolean)).toEqual([outcome])
})

test('an assessment that waits on the phone comes before the next one', async () => {
  const result = unsentResult('CacheTypeMedicneTraining', currentPatient()!.id, {})
  await unsentResults.keep(result)
  const page = new InhalerChecklistModel(testPage({ inhalers }))
  await page.begin()
  expect(openPage).not.toHaveBeenCalled()
  await unsentResults.remove(result.id)
  await page.begin()
  expect(openPage).toHaveBeenCalledExactlyOnceWith(InhalerAssessmentScreen, { inhalers })
})
