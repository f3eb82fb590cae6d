import { beforeEach, expect, test } from 'vitest'
import { apiGet, apiPost, responseDataList } from '../../../src/api'
import { beginSession } from '../../../src/api/identity'
import { TrainModel } from '../../../src/measure/breath'
import type { Fields } from '../../fields'
import { sampleReports } from '../../health/sampleReports'
import type { Person } from '../../state'
import { serveRequests } from '../../testing'

const standIn = serveRequests()
let person: Person

beforeEach(async () => {
  beginSession(await standIn.token())
  person = responseDataList(await apiGet('veridaza/family/contact'))[0] as Person
})

async function today() {
  const query = { jzrid: person.id, date_type: 5, field_type: 4, train_model: '3,4' }
  const trend = (await apiGet('breath/record/texttrend', query)).data as { data: Fields[] }
  const overview = (await apiGet('breath/dashborad/home-data', { member_id: person.id })).data as Fields
  const week = { member_id: person.id, time_range: 'week_latest' }
  const indicators = responseDataList(await apiGet('breath/dashborad/indicator-data', week))
  return { trend, overview, indicators }
}

test('a test and a training made now show in the trend, the overview and the indicators', async () => {
  const before = await today()
  for (const model of [TrainModel.exhaleTest, TrainModel.exhaleTraining]) {
    const report = sampleReports(person).find(({ train_model }) => train_model === model)!
    // The training gets the higher pressure, so if trainings counted towards the maximum, it would
    // be 170 and the ceiling with it.
    const PkSIn = model === TrainModel.exhaleTest ? 150 : 170
    await apiPost('breath/reportnew', { ...report, time: Math.floor(Date.now() / 1000), PkSIn })
  }
  const after = await today()

  // Without a point in the trend this is NaN, and the comparison below fails.
  const breaths = ({ trend }: typeof after) => Number(trend.data.at(-1)?.total_count)
  expect(breaths(after) - breaths(before)).toBe(10)
  const trained = ({ overview }: typeof after) => Number((overview.train_data as Fields).total_times_today)
  expect(trained(after) - trained(before)).toBe(1)
  // As the trend, the assessment and the lists of tests have it: what a training reaches isn't a person's strength.
  expect(after.indicators[1]).toMatchObject({
    title_indicator: '最大呼气压',
    value_latest: 150,
    ceiling: 150,
  })
})
