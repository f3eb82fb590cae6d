import { expect, test, vi } from 'vitest'
import { addSampleAccount } from '../../../standin/sampleAccount'
import { services } from '../../../standin/services'
import { createState } from '../../../standin/state'
import { toasts } from '../../ui/overlays/toast'
import { TrainingSkillRecord } from '../gameProfile'
import { homeState } from '../HomeViewModel'
import { measuredPersons } from '../measuredPersons'
import { openPage, popToFirstRoute } from '../navigation/navigator'
import { navigateToPageWithShareType } from './navigateToPageWithShareType'

vi.mock(import('../navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
  popToFirstRoute: vi.fn(),
}))
vi.mock(import('../session'), async (original) => ({ ...(await original()), ensureLoggedIn: () => true }))
vi.stubGlobal('location', new URL('https://app.example/'))

const state = createState(() => {})
addSampleAccount(state)
measuredPersons.current = state.persons[0]
homeState.skillRecord = TrainingSkillRecord.fromJson({ game_record_id: state.persons[0]!.id })

test.each(Object.values(services(state)).flat())('the service "%s" opens', async (_, link) => {
  vi.clearAllMocks()
  const messageInfo = Object.fromEntries(new URLSearchParams(link))
  // Who waits for the result also waits for what is looked up before the page opens.
  await navigateToPageWithShareType(messageInfo, { onResult: () => {} })
  expect(vi.mocked(openPage).mock.calls.length + vi.mocked(popToFirstRoute).mock.calls.length).toBe(1)
  expect(toasts.current()).toBeUndefined()
})
