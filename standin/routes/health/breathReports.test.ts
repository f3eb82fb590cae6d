/*
 * Posts reports made from sampleReports and reads them back through the API. The results go
 * through the app's own readers, LungTestRecord and readBreathRecord, so the tests also show that
 * the app can read the answers. Trainings are checked for what the reply says of them, for the
 * marks on their breaths, for the refusal of a single breath and for the counts on the person.
 */
import { beforeEach, expect, test } from 'vitest'
import { apiGet, apiPost, responseDataList } from '../../../src/api'
import { beginSession } from '../../../src/api/identity'
import { LungTestRecord, readBreathRecord, TrainModel } from '../../../src/measure/breath'
import type { Fields } from '../../fields'
import { sampleReports } from '../../health/sampleReports'
import type { Person } from '../../state'
import { serveRequests } from '../../testing'

const standIn = serveRequests()
/**
 * Set anew before each test. The samples are made for this person.
 */
let person: Person

beforeEach(async () => {
  beginSession(await standIn.token())
  person = responseDataList(await apiGet('veridaza/family/contact'))[0] as Person
})

test('a posted report comes back in the lists and in full, curves included', async () => {
  // Two reports under one group key make up one test.
  const [inhaled, exhaled] = sampleReports(person)
  // Seconds since 1970, a moment in 2033, which puts the posted reports ahead of the samples as
  // the newest.
  const time = 2_000_000_000
  await apiPost('breath/report', { ...inhaled, time, group_key: 'mine' })
  // A function, because the same body is sent twice. The second reply has to carry the id of the
  // first.
  const post = () => apiPost('breath/report', { ...exhaled, time, group_key: 'mine' })
  const { report_id } = (await post()).data as Fields
  expect(await post(), 'sent again, it counts once').toMatchObject({ data: { report_id } })

  const days = responseDataList(await apiGet('breath/newreportlist', { page: 1, jzrid: person.id, type: 1 }))
  const [newest] = (days[0] as { data: unknown[] }).data
  expect(LungTestRecord.fromJson(newest)).toMatchObject({ group_key: 'mine', level: 'A' })

  const detail = await apiGet('breath/record/breath-detail', { breath_id: report_id })
  // The app's reader turns the stored curves back into points. There are three of them, one for
  // each attempt.
  const record = readBreathRecord(detail.data as Fields)
  expect(record).toMatchObject({ time, train_model: 2, PkFlo: exhaled.PkFlo })
  expect(record.pointArray).toHaveLength(3)
})

test('every kind of report has earlier results to show', async () => {
  const { id: jzrid } = person
  const paths = [
    'breath/report/latest-test-report',
    'breath/report/latest-train-report',
    'partner/medicine/breath/pcf-report',
  ]
  // The path is also passed as the message, so a failure names the route.
  for (const path of paths) expect(await apiGet(path, { jzrid }), path).toMatchObject({ ok: true })
})

/**
 * Has to be a function: person gets its value only in beforeEach, after this line has run.
 */
const training = () =>
  sampleReports(person).find(({ train_model }) => train_model === TrainModel.exhaleTraining)!

test('a training is told what it earned, and marks the breath with a cough', async () => {
  // The time is a parameter so that two trainings can differ in nothing else.
  const post = (time: number) => apiPost('breath/reportnew', { ...training(), time })
  const { data } = await post(2_000_000_000)
  expect(data).toMatchObject({ task_jifen: 5, report_alert: { is_alert: 1, row1: '本次完成10口气' } })
  // The second training follows a minute later on the same day. The first reply has no message,
  // the second says that two were done today and advises rest.
  expect([data, (await post(2_000_000_060)).data]).toMatchObject([
    { message_fighting: '' },
    { message_fighting: '今天已训练2次，请注意休息' },
  ])
  // Reads back the first of the two trainings. Its tones have one entry for each of the ten
  // breaths, and the fourth is the one marked.
  const detail = await apiGet('breath/record/breath-detail', { breath_id: (data as Fields).report_id })
  expect(detail.data).toMatchObject({ tones: [0, 0, 0, 1, 0, 0, 0, 0, 0, 0] })
})

test('a training of one breath is refused', async () => {
  // The sample is otherwise accepted, so the refusal comes from the breath count alone.
  expect(await apiPost('breath/reportnew', { ...training(), breathe_count: 1 })).toMatchObject({ code: 419 })
})

test('each person comes with the number of their tests and trainings', async () => {
  const counts = async () => responseDataList(await apiGet('veridaza/family/contact'))[0]
  // Counts are compared before and after, so the test does not depend on how many samples there
  // are. A training raises skill_count by one and leaves test_count as it was.
  const { test_count, skill_count } = (await counts()) as Record<string, number>
  await apiPost('breath/reportnew', { ...training(), time: 2_000_000_000 })
  expect(await counts()).toMatchObject({ test_count, skill_count: skill_count + 1 })
})
