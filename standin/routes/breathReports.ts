/*
 * Reads stored breath reports back in the shapes that the app's screens expect, and changes none
 * of them. Each route picks reports by person, id or group key, then hands them to a shaping
 * helper: storedRecord for one report, testRecord or indicators for the two halves of a test,
 * personalBests for trainings, curvesOf for the raw points. The day lists put byDay on top.
 * Measured volumes are turned from litres to mL by 1000, and flows from L/s to L/min by 60, just
 * before they go out.
 */
import { decompressPointData } from '../../src/api/compressedText'
import {
  type CurveRecord,
  expiratoryGradeText,
  isTraining,
  measuredPerson,
  predictedFev1,
  predictedFvc,
  predictedMep,
  predictedMip,
  predictedPef,
  SAMPLE_SECONDS,
  TrainModel,
} from '../../src/measure/breath'
import type { Api } from '../api'
import { type Fields, text, wholeNumber } from '../fields'
import { fail, ok, paged, type Reply } from '../reply'
import {
  type BreathReport,
  figure,
  isTest,
  sessionsOf,
  reportsOf as storedReports,
  testsOf,
} from '../reports'
import type { Person } from '../state'

const noData = () => fail('暂无数据')

/** The reports of tests, trainings and therapies on the trainer, as the app reads them back. */
export function breathReportRoutes(api: Api): void {
  const { state } = api
  const { reports } = state
  const personOf = (id: unknown) => state.persons.find((person) => person.id === wholeNumber(id))
  const reportsOf = (id: unknown) => storedReports(state, personOf(id))

  function asked(data: Fields): Fields[] {
    // The date is a prefix of the time: '2026-03' takes a whole month, '2026-03-12' one day.
    const own = reportsOf(data.jzrid).filter(({ time }) => time.startsWith(text(data.date)))
    // Type 1 asks for tests, where the two halves become one entry. With other types, train_model
    // decides and each report is an entry of its own.
    if (wholeNumber(data.type) === 1) return testsOf(own).map(testRecord)
    return own.filter(({ model }) => model === wholeNumber(data.train_model)).map(storedRecord)
  }
  // The grouping comes before the paging, so a page counts days, not reports.
  api.get('breath/newreportlist', ({ data }) => paged(byDay(asked(data)), data))
  api.get('breath/newreportday', ({ data }) => ok(byDay(asked(data))))
  api.get('breath/report/statistical/date', ({ data }) => ok(byDay(asked(data)).map(({ date }) => date)))

  api.get('breath/report/date/list', ({ data }) => {
    const own = reportsOf(data.jzrid).filter(({ time }) => time.startsWith(text(data.date)))
    // The first report of a session stands for the whole; the group key leads to the rest.
    const rows = sessionsOf(own).map(([{ id, model, time, body }]) => ({
      id,
      train_model: model,
      time,
      group_key: body.group_key,
    }))
    return paged(rows, data)
  })

  api.get('breath/record/breath-detail', ({ data }) => {
    const report = reports.find(({ id }) => id === wholeNumber(data.breath_id))
    return report ? ok(storedRecord(report)) : noData()
  })

  // A person without tests gives undefined here, which testReport's default turns into an empty
  // test and so into the reply for no data.
  api.get('breath/report/latest-test-report', ({ data }) => testReport(testsOf(reportsOf(data.jzrid))[0]))
  api.get('breath/record/breath-detail-test', ({ data }) =>
    testReport(reports.filter((report) => isTest(report) && report.body.group_key === data.group_key)),
  )

  // Takes the halves of one test, in either order and possibly just one of them. The person and
  // the date come from whichever is first.
  function testReport(test: BreathReport[] = []): Reply {
    const person = personOf(test[0]?.personId)
    if (!person) return noData()
    const { name, sex, height, age, weight } = person
    // The height is in cm, so 65 kg at 170 cm is 65 / 1.7² = 22.49, sent as '22.5'.
    const bmi = (weight / (height / 100) ** 2).toFixed(1)
    return ok({
      wenzhen: { name, sex, height, bmi, age, weight, date: test[0].time },
      data: indicators(test, person),
    })
  }

  // With a report to compare to, the trainings of the same model; without one, those of all
  // training models.
  const trainingsOf = (id: unknown, like?: BreathReport) =>
    reportsOf(id).filter(({ model }) => (like ? model === like.model : isTraining(model)))

  function personalBests(report: BreathReport): Fields {
    const alike = trainingsOf(report.personId, report)
    // The maximum of an empty list is -Infinity, so this counts on the report being among its
    // person's own. The result is text, like the other measures.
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
    const [report] = trainingsOf(data.jzrid)
    if (!report) return noData()
    // The bests have names ending in _max, so they stand beside the report's own measures instead
    // of replacing them.
    return ok({ ...storedRecord(report), ...personalBests(report), wenzhenRecord: personOf(report.personId) })
  })
  api.get('breath/training/report', ({ data }) => {
    const report = reports.find(({ id }) => id === wholeNumber(data.id))
    return report ? ok(personalBests(report)) : noData()
  })

  api.get('partner/medicine/breath/pcf-report', ({ data }) => {
    const id = wholeNumber(data.record_id)
    // Without a record id, the first cough report of the person is taken; with one, the id must
    // also belong to that person and model.
    const report = reportsOf(data.jzrid).find(
      (other) => other.model === TrainModel.coughPeakFlow && (!id || other.id === id),
    )
    const person = personOf(report?.personId)
    if (!report || !person) return noData()
    // Points are evenly spaced in time, so the index times SAMPLE_SECONDS gives the moment of
    // each.
    const curves = curvesOf(report).map(({ points }) =>
      points.map(([flow], index) => ({ ts: index * SAMPLE_SECONDS, flow: flow * 60 })),
    )
    // The peaks of the first three coughs. With fewer curves the remaining names stay undefined,
    // and JSON leaves them out.
    const [act1, act2, act3] = curves.map((curve) => Math.max(...curve.map(({ flow }) => flow)).toFixed(0))
    // A peak of 4.5 L/s becomes '270', and the score below 270 / 4 = 67.5; 400 L/min would score
    // 100.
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

/**
 * Either half is undefined if the test was broken off or has one direction only. Callers pass that
 * on to figure, so it has to cope with a missing report.
 */
function halves(test: BreathReport[]) {
  return {
    inhaled: test.find(({ model }) => model === TrainModel.inhaleTest),
    exhaled: test.find(({ model }) => model === TrainModel.exhaleTest),
  }
}

/** A whole test as one entry of the lists, in mL and L/min. */
function testRecord(test: BreathReport[]): Fields {
  // The figures of the list come from breathing out alone. With a PkVol of 4.2 and an FEV1 of
  // 3.36, the entry says '4200', '3360' and a ratio of '0.80'. A volume of 0 gives the ratio '0'
  // instead of dividing by it. These fields follow the spread of the first half, so they replace
  // stored ones of the same name, such as FEV1.
  const { exhaled } = halves(test)
  const fvc = figure(exhaled, 'PkVol')
  return {
    ...storedRecord(test[0]),
    FVC: (fvc * 1000).toFixed(0),
    PEF: (figure(exhaled, 'PkFlo') * 60).toFixed(0),
    MEP: figure(exhaled, 'PkSIn').toFixed(0),
    FEV1: (figure(exhaled, 'FEV1') * 1000).toFixed(0),
    FEV1_FVC: fvc ? (figure(exhaled, 'FEV1') / fvc).toFixed(2) : '0',
    level: exhaled ? (expiratoryGradeText(figure(exhaled, 'QC_result'), exhaled.model) ?? '') : '',
  }
}

function indicators(test: BreathReport[], person: Person): Fields[] {
  const { inhaled, exhaled } = halves(test)
  const measured = measuredPerson(person)!
  // A value of 0 counts as not measured: the share is '--' and the row isn't marked. Otherwise
  // is_tab marks values under 80% of the predicted one: 300 against 400 gives '0.750' and 1, since
  // 300 < 320.
  const row = (field: string, unit: string, value: number, predicted: number) => ({
    field,
    unit,
    test: value.toFixed(0),
    ref: predicted.toFixed(0),
    per: value ? (value / predicted).toFixed(3) : '--',
    is_tab: value && value < 0.8 * predicted ? 1 : 0,
  })
  return [
    row('FVC', 'ml', 1000 * figure(exhaled, 'PkVol'), predictedFvc(measured)),
    row('FEV1', 'ml', 1000 * figure(exhaled, 'FEV1'), 1000 * predictedFev1(measured)),
    row('PEF', 'L/min', 60 * figure(exhaled, 'PkFlo'), predictedPef(measured)),
    row('MIP', 'cmH2O', figure(inhaled, 'PkSIn'), predictedMip(measured)),
    row('MEP', 'cmH2O', figure(exhaled, 'PkSIn'), predictedMep(measured)),
  ]
}

/** Measures go out as texts, everything else as it came. */
const measures = /^(Pk|Av(?!Op)|To)[A-Z]|^FEV1$|^FEF|^MMEF$|Rate$/

function storedRecord({ id, personId, time, body }: BreathReport): Fields {
  // Matching goes by the key, not by the type of the value: a PkFlo of 4.5 becomes '4.5', while
  // breathe_count stays as stored.
  const fields = Object.entries(body).map(([key, value]) => [key, measures.test(key) ? String(value) : value])
  // The body is spread first, so that the report's own id, person and time win over fields of the
  // same name in it.
  return {
    ...Object.fromEntries(fields),
    id,
    jzrid: personId,
    user_id: body.uid,
    time,
    date: text(body.date),
    health_alarm: 0,
  }
}

/**
 * Groups by the first ten characters of the time. A Map keeps the order in which days first
 * appear, so the days come out in the order of the records: two from 2026-03-12 and then one from
 * 2026-03-11 give two groups with num 2 and 1.
 */
function byDay(records: Fields[]) {
  const days = new Map<string, Fields[]>()
  for (const record of records) {
    const day = text(record.time).slice(0, 10)
    days.set(day, [...(days.get(day) ?? []), record])
  }
  return [...days].map(([date, data]) => ({ date, time: date, num: data.length, data }))
}

/**
 * The points are stored as compressed JSON; a text that doesn't unpack to JSON makes the parse
 * throw.
 */
function curvesOf({ body }: BreathReport): CurveRecord[] {
  return JSON.parse(decompressPointData(text(body.pointArray)))
}
