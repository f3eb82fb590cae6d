import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { openPage } from '../../navigation/navigator'
import { measuredPersons } from '../../session/measuredPersons'
import { beginUserSession } from '../../session/session'
import { PersonalInfoPage } from '../pages'
import { ensurePatient } from './ensurePatient'

vi.mock(import('../../navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
}))

const standIn = serveRequests()
const path = 'veridaza/family/contact'

beforeEach(async () => {
  vi.mocked(openPage).mockReset()
  await beginUserSession(await standIn.token())
  measuredPersons.clear()
})

test.each([
  ['whoever is measured is cared for', undefined, '林晓峰', []],
  ['where there is nobody, somebody is added', { code: 1, data: [] }, undefined, [PersonalInfoPage]],
  ['who may be there already is not added again', { code: 0, message: '服务繁忙' }, undefined, []],
])('%s', async (_, answer, name, pages) => {
  if (answer) await standIn.fail({ kind: 'answer', path, ...answer })
  expect((await ensurePatient())?.name).toBe(name)
  expect(vi.mocked(openPage).mock.calls.map(([page]) => page)).toEqual(pages)
})
