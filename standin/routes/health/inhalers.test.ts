/*
 * Posts inhalations through the inhaler routes and reads them back as lists, as an assessment
 * report and as a training session. The app's own record classes parse several of the answers.
 * Most tests use the group key 'mine' and expect exact numbers of records in it, so each needs to
 * start without the inhalations of the one before. A table of cases checks how single figures
 * change the verdict and the score.
 */
import { beforeEach, expect, test } from 'vitest'
import { apiGet, apiPost, responseDataList } from '../../../src/api'
import { beginSession } from '../../../src/api/identity'
import { TrainModel } from '../../../src/measure/breath'
import { InhalerDevice } from '../../../src/measure/inhaler/InhalerDevice'
import {
  AssessmentReport,
  InhalerDeviceRecord,
  MedicationBreathRecord,
} from '../../../src/measure/inhaler/results/records'
import { type Fields, text } from '../../fields'
import { sampleReports } from '../../health/sampleReports'
import type { Person } from '../../state'
import { serveRequests } from '../../testing'

const standIn = serveRequests()
let healthy: Person
let patient: Person

beforeEach(async () => {
  beginSession(await standIn.token())
  // The first two contacts are relied on in this order: inhalations are posted for the first,
  // while the second already has a history.
  const persons = responseDataList(await apiGet('veridaza/family/contact'))
  ;[healthy, patient] = persons as [Person, Person]
})

const ask = async (path: string, query: object) =>
  (await apiGet(`partner/medicine/breath/${path}`, { ...query })).data

/**
 * Keeps rising over the tests, so each inhalation gets a time of its own, and the order of time is
 * the order of posting.
 */
let posted = 0

/** Posts an inhalation of the healthy person in this group, and answers what was posted and its id. */
async function inhale(apparatus_id: number, changes: Fields = {}) {
  // Asks for samples as if the person were in the project. Only the copy is changed, not healthy
  // itself.
  const [sample] = sampleReports({ ...healthy, inProject: true })
  const time = 2_000_000_000 + posted++
  // The changes come last, so a case can override any figure, and the model as well.
  const body = { ...sample, group_key: 'mine', time, apparatus_id, ...changes }
  const { data } = await apiPost('partner/medicine/breath/save', body)
  return { body: body as Fields, id: (data as Fields).medicine_id }
}

test('an inhalation comes back with its figures, and the newest counts until another is chosen', async () => {
  // Inhaler 1 is used twice with inhaler 3 in between, which shows that records are grouped by
  // inhaler and not merely listed by time.
  const first = await inhale(1, { inhale_flow: 31.5 })
  await inhale(3)
  const second = await inhale(1)
  const again = await apiPost('partner/medicine/breath/save', second.body)
  expect(again.data, 'sent again, it counts once').toEqual({ medicine_id: second.id })

  // Inhaler 0 asks for the records of all inhalers.
  const recordsOf = async (apparatus_id: number) =>
    ((await ask('medication-apparatus-breath', { group_key: 'mine', apparatus_id })) as Fields[]).map(
      MedicationBreathRecord.fromJson,
    )
  // The oldest comes first, so this is the first inhalation, with the flow of 31.5.
  const [details] = await recordsOf(1)
  // Some figures go out as texts and others as numbers, hence text() around only some of them
  // below.
  const { PkVol, ToVol, medicine_eit, pointArray } = first.body
  expect(details).toMatchObject({
    id: first.id,
    eivAvg: text(PkVol),
    data: { inhaleFlow: 31.5, toVol: ToVol },
    profile: { medicineEit: text(medicine_eit), medicineBht: '10' },
    breath: { pointArray },
    apparatus: { name: '压力定量气雾剂' },
  })

  // An evaluationResult of 1 marks the inhalation that counts, one for each inhaler.
  const compared = async () =>
    (await recordsOf(0)).filter(({ evaluationResult }) => evaluationResult === 1).map(({ id }) => id)
  // For inhaler 1 the newer inhalation counts as long as nobody has chosen. Inhaler 3 has only
  // one, whatever its id.
  expect(await compared()).toEqual([second.id, expect.any(Number)])
  // The choice moves the mark within inhaler 1 and leaves inhaler 3 alone.
  await apiPost('partner/medicine/breath/medication-evaluation-set', { medicine_breath_id: first.id })
  expect(await compared()).toEqual([first.id, expect.any(Number)])

  const report = await ask('medication-assessment-report', { jzrid: healthy.id, group_key: 'mine' })
  // The report compares the marked inhalations only. The chosen one therefore shows its 31.5, and
  // the second inhalation of that inhaler is absent.
  expect(AssessmentReport.fromJson(report)).toMatchObject({
    name: healthy.name,
    comparison: [{ inhaleFlow: 31.5, toVol: ToVol, medicineEit: medicine_eit }, { apparatus: { id: 3 } }],
  })
})

test('the latest training comes back whole, and a person without one has nothing', async () => {
  // Type 4 asks for trainings.
  const latest = (jzrid: number) => ask('details-last', { jzrid, type: 4 })
  expect(await latest(healthy.id)).toEqual({ data: [], count: 0 })
  const { body } = await inhale(2, { train_model: TrainModel.inhalerTraining, type: 4 })
  await inhale(2, { train_model: TrainModel.inhalerTraining, type: 4 })
  // Both trainings of the group come back, the older one first, although only the latest was asked
  // for. The empty object checks that the second is there and nothing about it.
  expect(await latest(healthy.id)).toMatchObject({
    count: 2,
    data: [{ data: { inhale_time: body.inhale_time }, breath: { pointArray: body.pointArray } }, {}],
  })
  expect(await ask('medicine-skill-list', { group_key: 'mine', type: 4 })).toEqual(await latest(healthy.id))
})

// Each row has a title, the inhaler, the figures to change, a part of the expected result and the
// score. Inhaler 1 is a spray and 3 a powder. A tsln of 999 costs the spray 20 points, from 100 to
// 80, for a press that was not noticed, but costs the powder nothing. A flow unfit for the inhaler
// brings the score to 0.
test.each<[string, number, Fields, string, number]>([
  ['a good spray', 1, { inhale_flow: 30, medicine_eit: 4.2, tsln: 0.4 }, '吸气方式正确', 100],
  ['an inhaler that was hardly felt', 1, { inhale_flow: 75 }, '吸气偏快', 0],
  ['a powder that stayed where it was', 3, { inhale_flow: 40, medicine_eit: 0 }, '吸气偏慢', 0],
  [
    'a powder, which nobody presses',
    3,
    { inhale_flow: 60, medicine_eit: 2.4, tsln: 999 },
    'DPI装置：吸气方式正确',
    100,
  ],
  ['a spray without a press', 1, { inhale_flow: 30, medicine_eit: 4.2, tsln: 999 }, '没有检测到按药', 80],
  [
    'a breath let go',
    1,
    { inhale_flow: 30, medicine_eit: 2, tsln: 0, medicine_bht: 2 },
    '最佳吸气时间偏短；屏气',
    60,
  ],
])('%s', async (_, inhaler, figures, result, score) => {
  await inhale(inhaler, figures)
  const records = await ask('medication-apparatus-breath', { group_key: 'mine', apparatus_id: inhaler })
  // The list must hold exactly one record, so nothing else may be in the group.
  expect(records).toMatchObject([{ result: expect.stringContaining(result), score }])
})

test('a day has one row for each assessment and each training', async () => {
  // A large page size is asked for so that the rows to count fit on one page.
  const rows = responseDataList(await apiGet('breath/report/date/list', { jzrid: patient.id, pagecount: 99 }))
  const { inhalerAssessment, inhalerTraining } = TrainModel
  const models = (rows as { train_model: number }[]).map(({ train_model }) => train_model)
  // An assessment consists of several inhalations but must show as one row, so this counts groups
  // and not reports.
  expect(models.filter((model) => model === inhalerAssessment)).toHaveLength(2)
  expect(models.filter((model) => model === inhalerTraining)).toHaveLength(1)
})

test('inhalers are found by their medicine, and have all that the app reads', async () => {
  const find = async (search_key: string) =>
    responseDataList(
      await apiGet('partner/medicine/apparatus/list', { per_page: 50, search_key }),
    ) as Fields[]
  // The search goes by medicine, and two inhalers share this one.
  expect(await find('噻托溴铵')).toHaveLength(2)
  for (const inhaler of await find('')) {
    // Every field that the app's class reads has to be in the answer under the same key with the
    // same value. Comparing as text lets a number equal its written form.
    for (const [key, value] of Object.entries(InhalerDevice.fromJson(inhaler)))
      expect(text(inhaler[key]), key).toBe(text(value))
    InhalerDeviceRecord.fromJson(inhaler)
  }
})
