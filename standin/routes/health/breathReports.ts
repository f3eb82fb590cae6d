/*
 * Looks up stored breath reports and shapes them into the answers that the app reads. Tests are
 * handled as groups of reports and go through testReport; trainings go out singly, with the best
 * figures among reports of the same model; a cough report goes out with its curves. These handlers
 * only read the state. If a report or its person is not found, they answer with the failure from
 * noData.
 */
import { decompressPointData } from '../../../src/api/compressedText'
import {
  type CurveRecord,
  hasCoughOrPause,
  isTraining,
  readBreathRecord,
  rebuildTrials,
  SAMPLE_SECONDS,
  TrainModel,
} from '../../../src/measure/breath'
import type { Api } from '../../api'
import { type Fields, text, wholeNumber } from '../../fields'
import { testFigures } from '../../health/assessment'
import { storedRecord } from '../../health/reportRecords'
import {
  type BreathReport,
  figure,
  isTest,
  personOf as storedPerson,
  reportsOf as storedReports,
  testsOf,
} from '../../health/reports'
import { fail, ok, type Reply } from '../../reply'

const noData = () => fail('暂无数据')

/** The reports of tests, trainings and therapies on the trainer, as the app reads them back. */
export function breathReportRoutes(api: Api): void {
  const { state } = api
  const { reports } = state
  const personOf = (id: unknown) => storedPerson(state, id)
  const reportsOf = (id: unknown) => storedReports(state, personOf(id))

  api.get('breath/record/breath-detail', ({ data }) => {
    const report = reports.find(({ id }) => id === wholeNumber(data.breath_id))
    return report ? ok(wholeRecord(report)) : noData()
  })

  // testsOf answers groups, and the first one counts as the latest. Without tests it is undefined,
  // which testReport turns into an empty list.
  api.get('breath/report/latest-test-report', ({ data }) => testReport(testsOf(reportsOf(data.jzrid))[0]))
  // The group is turned round so that its last stored report comes first, since testReport takes
  // the date from there. Both filter and toReversed make new lists, so state.reports keeps its
  // order.
  api.get('breath/record/breath-detail-test', ({ data }) =>
    testReport(
      reports.filter((report) => isTest(report) && report.body.group_key === data.group_key).toReversed(),
    ),
  )

  // An empty list leads to no person and so to noData. After that check test[0] exists.
  function testReport(test: BreathReport[] = []): Reply {
    const person = personOf(test[0]?.personId)
    if (!person) return noData()
    const { name, sex, height, age, weight } = person
    // Height is in centimetres, so it is divided by 100 first. A weight of 70 at 175 gives 70 /
    // 3.0625, sent as the text "22.9".
    const bmi = (weight / (height / 100) ** 2).toFixed(1)
    return ok({
      wenzhen: { name, sex, height, bmi, age, weight, date: test[0].time },
      data: testFigures(test, person),
    })
  }

  // With a report to compare, only those of its model count. Without one, any training does.
  const trainingsOf = (id: unknown, like?: BreathReport) =>
    reportsOf(id).filter(({ model }) => (like ? model === like.model : isTraining(model)))

  function personalBests(report: BreathReport): Fields {
    const alike = trainingsOf(report.personId, report)
    // The report itself is normally among those compared, so a first training is its own best.
    const best = (key: string) => String(Math.max(...alike.map((other) => figure(other, key))))
    return {
      id: report.id,
      breathe_count: report.body.breathe_count,
      PkSIn_max: best('PkSIn'),
      AvVol_max: best('AvVol'),
      ToVol_max: best('ToVol'),
      AvFlo_max: best('AvFlo'),
    }
  }
  api.get('breath/report/latest-train-report', ({ data }) => {
    // Taking the first as the latest relies on reportsOf listing the newest first.
    const [report] = trainingsOf(data.jzrid)
    if (!report) return noData()
    // The bests are spread after the record, so where both have a key, such as id, theirs wins.
    return ok({ ...wholeRecord(report), ...personalBests(report), wenzhenRecord: personOf(report.personId) })
  })
  api.get('breath/training/report', ({ data }) => {
    const report = reports.find(({ id }) => id === wholeNumber(data.id))
    return report ? ok(personalBests(report)) : noData()
  })

  api.get('partner/medicine/breath/pcf-report', ({ data }) => {
    const id = wholeNumber(data.record_id)
    // A record_id of 0 takes the person's first cough report in the list, any other only the one
    // with that id.
    const report = reportsOf(data.jzrid).find(
      (other) => other.model === TrainModel.coughPeakFlow && (!id || other.id === id),
    )
    const person = personOf(report?.personId)
    if (!report || !person) return noData()
    // The curve holds flows per second, and times 60 they are per minute: 4.5 becomes 270. A
    // point's time follows from its index.
    const curves = curvesOf(report).map(({ points }) =>
      points.map(([flow], index) => ({ ts: index * SAMPLE_SECONDS, flow: flow * 60 })),
    )
    // The peak of each curve, rounded to a text. With fewer than three curves the remaining values
    // are undefined.
    const [act1, act2, act3] = curves.map((curve) => Math.max(...curve.map(({ flow }) => flow)).toFixed(0))
    // Comes from the stored figure and not from the curves. A best of 360 gives a score of 90
    // below.
    const best = (figure(report, 'PkFlo') * 60).toFixed(0)
    const { age, sex, height, weight, name } = person
    return ok({
      person_info: { age, sex, height, weight: Math.round(weight), name },
      report_info: {
        time: report.time,
        PCF_data: { best, reference: '270', act1, act2, act3, score: Number(best) / 4 },
        PCF_curve_list: curves,
      },
    })
  })
}

/** With the breaths marked that had a cough or a pause. */
function wholeRecord(report: BreathReport): Fields {
  const record = storedRecord(report)
  if (!isTraining(report.model)) return record
  // The record is read as the app reads it and split into its breaths again. The tones keep that
  // order, so a cough in the fourth breath sets the fourth entry to 1.
  const breaths = rebuildTrials(readBreathRecord(report.body), 0)
  return { ...record, tones: breaths.map((breath) => (hasCoughOrPause(breath) ? 1 : 0)) }
}

/**
 * The curves are stored as compressed text that holds JSON. A body without readable curves makes
 * this throw.
 */
function curvesOf({ body }: BreathReport): CurveRecord[] {
  return JSON.parse(decompressPointData(text(body.pointArray)))
}
