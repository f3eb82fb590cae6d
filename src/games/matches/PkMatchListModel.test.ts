import { expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { openPage } from '../../navigation/navigator'
import { testPage } from '../../navigation/testPage'
import { beginUserSession } from '../../session/session'
import { PkMatchCreatePage, PkMatchDetailPage } from '../pages'
import type { PkMatch } from './matchRecords'
import { PkMatchListModel } from './PkMatchListModel'

vi.mock(import('../../navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
}))

const standIn = serveRequests()

test('who is back from a match goes on at once, however long the list takes to load anew', async () => {
  await beginUserSession(await standIn.token())
  const model = new PkMatchListModel(testPage())
  standIn.holdAnswer('game/pk/index')
  model.open({ id: 1, count: 1, max_players: 6 } as PkMatch)
  await vi.waitFor(async () => expect(await standIn.requests('game/pk/index')).toHaveLength(1))
  model.create()
  expect(vi.mocked(openPage).mock.calls.map(([page]) => page)).toEqual([PkMatchDetailPage, PkMatchCreatePage])
  model.dispose()
})
