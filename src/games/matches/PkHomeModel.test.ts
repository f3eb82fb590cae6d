import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { testPage } from '../../navigation/testPage'
import { beginUserSession } from '../../session/session'
import { PkHomeModel } from './PkHomeModel'

const backEnd = serveRequests()

beforeEach(async () => {
  await beginUserSession(await backEnd.token())
})

test("what fails costs none of the others, and isn't taken for nobody and nothing", async () => {
  await backEnd.fail({ kind: 'unreadable', path: 'game/pk/match-list', times: 1 })
  const home = new PkHomeModel(testPage())
  home.start()
  const { honours, wins, featured, totals } = home
  await vi.waitFor(() =>
    expect([honours, wins, featured, totals].map(({ viewState }) => viewState)).toEqual([
      'idle',
      'idle',
      'idle',
      'error',
    ]),
  )
  expect(totals.record).toBeUndefined()
  expect(honours.record!.map(({ type }) => type)).toEqual([6, 7, 8])
  await totals.load()
  expect(totals.record!.players).toBeGreaterThan(0)
})
