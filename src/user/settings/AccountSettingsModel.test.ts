import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { apiGet, asObject } from '../../api'
import { openPage } from '../../navigation/navigator'
import { testPage } from '../../navigation/testPage'
import { GivenUp } from '../../platform/GivenUp'
import { UserInfoRefreshEvent } from '../../session/events'
import { beginUserSession } from '../../session/session'
import { onEvent } from '../../ui/events'
import { layerStack } from '../../ui/layers/LayerStack'
import { AccountSettingsModel } from './AccountSettingsModel'

vi.mock(import('../../navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
}))

const standIn = serveRequests()
const close = vi.fn()

beforeEach(async () => {
  await beginUserSession(await standIn.token())
  close.mockClear()
})

async function openSettings(record?: object) {
  if (record)
    await standIn.fail({ kind: 'answer', path: 'user/getuserinfo', code: 1, data: { id: 1, ...record } })
  const model = new AccountSettingsModel(testPage({ returnAfterSave: true }, close))
  await model.load()
  return model
}

const savedNickname = async () => asObject((await apiGet('user/getuserinfo')).data)?.nickname

test('a nickname is saved only when it may be one', async () => {
  const model = await openSettings()
  for (const [entered, problem] of [
    ['', '不能为空'],
    ['一二三四五六七八', '昵称不能超过7个字'],
  ] as const) {
    model.setNickname(entered)
    await model.save()
    expect(model.nicknameProblem).toBe(problem)
  }
  expect(await savedNickname()).toBe('晨跑的松鼠')

  model.setNickname('一二三😀四五六七')
  await model.save()
  expect(await savedNickname()).toBe('一二三四五六七')
  expect(close).toHaveBeenCalledExactlyOnceWith(true)
})

test('the rest of the app hears of a new nickname also when the user has stopped waiting for it', async () => {
  const model = await openSettings()
  const heard = new Promise((resolve) => onEvent(UserInfoRefreshEvent, resolve))
  const givenUp = model.save()
  layerStack.top!.back()
  await expect(givenUp).rejects.toThrow(GivenUp)
  await heard
})

test('a legal name that was registered shows at once, whatever becomes of the account’s next load', async () => {
  const model = await openSettings({ renzheng: 0 })
  await standIn.fail({ kind: 'status', status: 502, path: 'user/getuserinfo' })
  const registered = { renzheng: 1, name: '林晓', idNum: '11010519491231002X' }
  vi.mocked(openPage).mockResolvedValueOnce(registered)
  await model.registerName()
  expect(model.record).toMatchObject(registered)
})

test.each([
  [{ nickname_status: 0 }, { nickname: '等待中', reviewLabel: '审核中', isUnderReview: true }],
  [{ nickname_status: 1 }, { nickname: '松鼠', reviewLabel: undefined, isUnderReview: false }],
  [{ nickname_status: '0', isSetPassword: '1', renzheng: '1' }, { isUnderReview: true }],
  [{ nickname_status: 2 }, { nickname: '松鼠', reviewLabel: '审核不通过', isUnderReview: false }],
  [{ username: '13800000000', name: '林' }, { maskedAccount: '138*****0000' }],
  [{ username: 13800000000, name: '林', avatar: 5 }, { maskedAccount: '138*****0000' }],
  [{ username: '13800000000', name: null }, { maskedAccount: '' }],
  [{ username: '12345', name: '林' }, { maskedAccount: '123*****' }],
])('of the record %j the page shows %j', async (record, shown) => {
  expect(await openSettings({ nickname: '松鼠', nickname_shenhe_text: '等待中', ...record })).toMatchObject(
    shown,
  )
})
