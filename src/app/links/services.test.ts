import { expect, test, vi } from 'vitest'
import { createStandIn } from '../../../standin/app'
import { addSampleQuestions } from '../../../standin/community/sampleQuestions'
import { addSampleAccount } from '../../../standin/sampleAccount'
import { services } from '../../../standin/services'
import { createState } from '../../../standin/state'
import type { JsonObject } from '../../api'
import { openPage, popToFirstRoute } from '../../navigation/navigator'
import { TrainingSkillRecord } from '../../session/gameProfile'
import { homeState } from '../../session/HomeViewModel'
import { readPatient } from '../../session/PatientProfile'
import { patients } from '../../session/patients'
import { toasts } from '../../ui/overlays/toast'
import { subjectOf } from './messageMeanings'
import { navigateToPageWithShareType } from './navigateToPageWithShareType'

vi.mock(import('../../navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
  popToFirstRoute: vi.fn(),
}))
vi.mock(import('../../session/session'), async (original) => ({
  ...(await original()),
  ensureLoggedIn: () => true,
}))
vi.stubGlobal('location', new URL('https://app.example/'))

const state = createState(() => {})
addSampleAccount(state)
addSampleQuestions(state)
patients.current = readPatient(state.persons[0])
homeState.skillRecord = TrainingSkillRecord.fromJson({ game_record_id: state.persons[0]!.id })

/** Who waits for the result also waits for what is looked up before the page opens. */
async function opened(messageInfo: JsonObject = { type: 164 }) {
  vi.clearAllMocks()
  await navigateToPageWithShareType(messageInfo, { onResult: () => {} })
  expect(toasts.current()).toBeUndefined()
  return vi.mocked(openPage).mock.calls.length + vi.mocked(popToFirstRoute).mock.calls.length
}

test.each(Object.values(services(state)).flat())('the service "%s" opens', async (_, link) => {
  expect(await opened(Object.fromEntries(new URLSearchParams(link)))).toBe(1)
})

const standIn = createStandIn({ print: () => {} })
const sent = await standIn.request('/standin/messages', { method: 'POST', body: '{}' })
const samples: JsonObject[] = await sent.json()
const aboutNothing: unknown[] = ['系统已更新', '感谢使用', '内容已删除']

test.each(samples)('the message "$title" opens one page, if any', async (message) => {
  expect(await opened(subjectOf(message).target)).toBe(aboutNothing.includes(message.title) ? 0 : 1)
})

test('there is a sample of every notice that the app knows', () => {
  const subtypes = Array.from({ length: 100 }, (_, subtype) => subtype)
  const known = subtypes.filter((tow_type) => subjectOf({ one_type: 2, tow_type }).isKnown)
  expect(samples.map(({ one_type, tow_type }) => one_type === 2 && tow_type)).toEqual(
    expect.arrayContaining(known),
  )
})
