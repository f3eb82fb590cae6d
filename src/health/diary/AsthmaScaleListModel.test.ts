import { expect, onTestFinished, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { AssessmentScalePage } from '../../media/pages'
import { openPage } from '../../navigation/navigator'
import { testPage } from '../../navigation/testPage'
import { currentPatient, patients } from '../../session/patients'
import { beginUserSession } from '../../session/session'
import { AsthmaScaleListModel } from './AsthmaScaleListModel'

vi.mock(import('../../navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
}))

const standIn = serveRequests()

test('a scale is filled in for the person measured and then waits no more; nobody else is asked for theirs', async () => {
  await beginUserSession(await standIn.token())
  await patients.load()
  const model = new AsthmaScaleListModel(testPage())
  onTestFinished(() => model.dispose())
  model.start()
  const states = () => model.scales.record?.map(({ status }) => status)
  await vi.waitFor(() => expect(states()).toEqual([2, 2, 2]))

  vi.mocked(openPage).mockImplementationOnce(async (page, args) => {
    expect(page).toBe(AssessmentScalePage)
    const { pathname, searchParams } = new URL((args as { url: string }).url, location.href)
    expect([...searchParams]).toEqual([
      ['type', '2'],
      ['jzrid', String(currentPatient()!.id)],
    ])
    const body = new FormData()
    for (const [name, value] of searchParams) body.set(name, value)
    await fetch(new URL(pathname, location.href), { method: 'POST', body })
  })
  await model.fillIn(model.scales.record![1]!)
  await vi.waitFor(() => expect(states()).toEqual([2, 1, 2]))

  patients.choose(patients.list.at(-1)!)
  expect(states()).toBeUndefined()
  await vi.waitFor(() => expect(states()).toEqual([1, 1, 1]))
})
