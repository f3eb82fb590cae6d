import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { testPage } from '../../navigation/testPage'
import { beginUserSession } from '../../session/session'
import { AccountRecord } from '../settings/AccountRecord'
import { introductionHint } from './introductionHint'
import { PersonalIntroModel } from './PersonalIntroModel'

const standIn = serveRequests()
const close = vi.fn()

beforeEach(async () => {
  await beginUserSession(await standIn.token())
  close.mockClear()
})

test.each([
  ['', '最少还要描述10个字'],
  ['    \n    ', '最少还要描述1个字'],
  ['          ', ''],
  ['😀😀😀😀😀', ''],
])('below the introduction %j stands %j', (text, hint) => {
  expect(introductionHint(text)).toBe(hint)
})

test.each([
  [{ nickname: '松鼠', nickname_status: 1 }, '松鼠'],
  [{ nickname: '松鼠', nickname_status: 0, nickname_shenhe_text: '等待中' }, '等待中'],
  [{ nickname: '松鼠', nickname_status: 2, nickname_shenhe_text: '被拒绝' }, '松鼠'],
  [{ nickname: null }, null],
])('an introduction saved beside %j keeps the nickname %j', async (known, nickname) => {
  const record = AccountRecord.fromJson({ id: 7, avatar: 'images/new.png', ...known })
  const model = new PersonalIntroModel(testPage({ record }, close))
  model.write('每天早上跑步')
  await model.save()
  expect(close).not.toHaveBeenCalled()

  const introduce = '每天早上跑步，也爱唱歌'
  model.write(introduce)
  await model.save()
  expect(close).toHaveBeenCalledExactlyOnceWith(introduce)
  expect(await standIn.requests('user/usersave')).toMatchObject([
    { data: { uid: 7, nickname, avatar: 'images/new.png', introduce } },
  ])
})
