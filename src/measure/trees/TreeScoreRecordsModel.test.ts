/*
 * Runs the page's model against a simulated back end, with just the opening of pages mocked.
 * Before each test a user session begins and the patients are loaded; `openScores` then starts the
 * model and waits until the first rows are there. From that state the tests choose trees or ask
 * for a report, and look at the list, the toast and the arguments of `openPage`.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { openPage } from '../../navigation/navigator'
import { testPage } from '../../navigation/testPage'
import { patients } from '../../session/patients'
import { beginUserSession } from '../../session/session'
import { toasts } from '../../ui/overlays/toast'
import { TreeScoreRecordsModel } from './TreeScoreRecordsModel'

vi.mock(import('../../navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
}))

const standIn = serveRequests()

beforeEach(async () => {
  // The second test reads the first recorded call, so calls must not carry over from an earlier
  // test.
  vi.mocked(openPage).mockClear()
  await beginUserSession(await standIn.token())
  await patients.load()
})

async function openScores() {
  // Tree 1 is selected and trees up to 2 are open, which makes 3 the first locked one.
  const model = new TreeScoreRecordsModel(testPage({ selectLevel: 1, unLockLevel: 2 }))
  model.start()
  await vi.waitFor(() => expect(model.scores.viewState).toBe('idle'))
  return model
}

test('a tree that isn’t open can’t be chosen, and none shows the trainings of another one', async () => {
  const model = await openScores()
  expect(model.scores.items.length).toBeGreaterThan(0)
  model.selectTree(3)
  expect([model.tree, toasts.current()?.text]).toEqual([1, '您还未开启这棵树'])

  // Fails one request, the one for tree 2. The rows of tree 1 must then go, or they would stand
  // under the wrong tree.
  await standIn.fail({ kind: 'status', path: 'game/swordsman/treesocrelist', status: 502, times: 1 })
  model.selectTree(2)
  await vi.waitFor(() => expect(model.scores.viewState).toBe('error'))
  expect(model.scores.items).toEqual([])
})

test('the report of a training opens as what it was, and not at all when it can’t be had', async () => {
  const model = await openScores()
  const exhaled = model.scores.items.find(({ type }) => type === 2)!
  await standIn.fail({
    kind: 'answer',
    path: 'breath/training/report',
    code: 0,
    message: '暂无数据',
    times: 1,
  })
  await model.showTreeScoreReport(exhaled)
  expect(toasts.current()?.text).toBe('暂无数据')
  expect(openPage).not.toHaveBeenCalled()

  await model.showTreeScoreReport(exhaled)
  // The record has type 2, which the model turns into the exhale training, 4.
  expect(vi.mocked(openPage).mock.calls[0]![1]).toEqual({ recordId: exhaled.raw_record_id, trainModel: 4 })
})
