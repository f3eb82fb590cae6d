/*
 * Keeps inhalations among the other reports and reads them back by group key. inhalationsOf sorts
 * a group into lists, one for each inhaler, and the other reads build on it: used picks the
 * inhalation that counts, recordsOf lists them all with that one marked, and the assessment report
 * compares the picked ones. A patient's choice is held in chosen, in memory beside the reports,
 * and outweighs the newest inhalation.
 */
import { TrainModel } from '../../../src/measure/breath'
import { dateOf } from '../../../src/platform/dates'
import type { Api } from '../../api'
import { type Fields, text, wholeNumber } from '../../fields'
import { inhalerOf, inhalers, judged } from '../../health/inhalers'
import { type BreathReport, figure, keepReport, reportsOf } from '../../health/reports'
import { fail, ok, paged } from '../../reply'

const noData = () => fail('暂无数据')

/** Inhalers, and what was inhaled through the trainer as if through them. */
export function inhalerRoutes(api: Api): void {
  const { state } = api
  // Goes through wholeNumber because ids from a query arrive as text.
  const personOf = (id: unknown) => state.persons.find((person) => person.id === wholeNumber(id))
  /** The inhalations that patients chose themselves. Without a choice an inhaler's newest one counts. */
  const chosen = new Set<number>()

  // An empty search finds all inhalers, since every text includes the empty one.
  api.get('partner/medicine/apparatus/list', ({ data }) =>
    paged(
      inhalers.filter(({ medicine }) => medicine.includes(text(data.search_key).trim())),
      data,
    ),
  )

  api.post('partner/medicine/breath/save', ({ data }) => {
    // Later reads take for granted that the inhaler of a stored inhalation is known, so an unknown
    // one has to be refused here.
    if (!inhalerOf(data.apparatus_id)) return fail('未找到该给药装置')
    // The same inhalation sent again gets the id it already has.
    return ok({ medicine_id: keepReport(state, data).id }, '保存成功')
  })

  /** What belongs to one assessment or training: for each inhaler its inhalations, in the order in which they were made. */
  function inhalationsOf(groupKey: unknown): BreathReport[][] {
    const byInhaler = new Map<number, BreathReport[]>()
    // Reports without an inhaler are left out. filter makes a new list, so the sort below does not
    // reorder state.reports.
    const group = state.reports.filter(({ body }) => body.apparatus_id && body.group_key === groupKey)
    // Times are compared as text, and of two equal ones the lower id comes first.
    for (const inhalation of group.sort((a, b) => a.time.localeCompare(b.time) || a.id - b.id)) {
      const id = wholeNumber(inhalation.body.apparatus_id)
      // A map keeps the order in which its keys were first set. Inhalations through inhalers 1, 3
      // and 1 give two lists: the first and third, then the second.
      byInhaler.set(id, [...(byInhaler.get(id) ?? []), inhalation])
    }
    return [...byInhaler.values()]
  }

  // Expects a list that is not empty and runs from oldest to newest, as inhalationsOf makes it.
  const used = (inhalations: BreathReport[]) =>
    inhalations.find(({ id }) => chosen.has(id)) ?? inhalations[inhalations.length - 1]

  // used answers an element of the same list, so comparing by identity marks exactly one
  // inhalation for each inhaler.
  const recordsOf = (groupKey: unknown) =>
    inhalationsOf(groupKey).flatMap((inhalations) =>
      inhalations.map((inhalation) => ({
        ...inhalationRecord(inhalation, personOf(inhalation.personId)?.user_id),
        evaluation_result: inhalation === used(inhalations) ? 1 : 0,
      })),
    )

  api.get('partner/medicine/breath/medication-apparatus-breath', ({ data }) => {
    const id = wholeNumber(data.apparatus_id)
    // An id of 0 keeps all inhalers. The marks are set before this filter, so they do not depend
    // on it.
    return ok(recordsOf(data.group_key).filter(({ apparatus_id }) => !id || apparatus_id === id))
  })

  api.post('partner/medicine/breath/medication-evaluation-set', ({ data }) => {
    const id = wholeNumber(data.medicine_breath_id)
    // An unknown id has no group key. No list then contains that id, and the answer is noData; the
    // same happens for a report that is not an inhalation.
    const groupKey = state.reports.find((report) => report.id === id)?.body.group_key
    const alike = inhalationsOf(groupKey).find((inhalations) => inhalations.some((other) => other.id === id))
    if (!alike) return noData()
    // Clears the whole list before adding, which leaves at most one choice for an inhaler in a
    // group. Choices for other inhalers stay.
    for (const other of alike) chosen.delete(other.id)
    chosen.add(id)
    return ok(null, '设置成功')
  })

  api.get('partner/medicine/breath/medication-assessment-report', ({ data }) => {
    // One inhalation for each inhaler. An empty group has no person and ends in noData, so
    // inhalations[0] exists further down.
    const inhalations = inhalationsOf(data.group_key).map(used)
    const person = personOf(inhalations[0]?.personId)
    if (!person) return noData()
    const { name, age, sex, height, weight } = person
    return ok({
      name,
      create_time: inhalations[0].time,
      age,
      sex,
      height,
      weight,
      comparison: inhalations.map(assessed),
    })
  })

  const sessionOf = (groupKey: unknown) => {
    // Without this check a missing group key would match inhalations that have none themselves.
    const data = groupKey ? recordsOf(groupKey) : []
    return ok({ data, count: data.length })
  }
  api.get('partner/medicine/breath/medicine-skill-list', ({ data }) => sessionOf(data.group_key))
  api.get('partner/medicine/breath/details-last', ({ data }) => {
    // Type 4 means trainings, anything else assessments.
    const model = wholeNumber(data.type) === 4 ? TrainModel.inhalerTraining : TrainModel.inhalerAssessment
    // Finds the newest report of that model, provided reportsOf lists the newest first. Its group
    // key then brings in the whole session.
    const last = reportsOf(state, personOf(data.jzrid)).find((report) => report.model === model)
    return sessionOf(last?.body.group_key)
  })
}

/** One inhalation with its figures, some of which go out as texts, and what is to be said of it. */
function inhalationRecord({ id, personId, model, time, body }: BreathReport, user_id = 0) {
  // Holds because save refuses unknown inhalers.
  const apparatus = inhalerOf(body.apparatus_id)!
  // Takes suitable out of the verdict, so that it does not go out with the record. The rest is
  // spread into it.
  const { suitable: _, ...verdict } = judged(apparatus, body)
  const { inhale_flow, vol_rate, bht_rate, tsln, ToVol, inhale_time } = body
  const PkVol = text(body.PkVol)
  // One stored report plays several parts here, so record, breath and medicine all carry its id.
  // The user is 0 if the person is not found.
  return {
    id,
    user_id,
    jzrid: personId,
    breath_id: id,
    medicine_id: id,
    ...verdict,
    pkVol: PkVol,
    create_time: time,
    update_time: time,
    delete_time: null,
    data: { inhale_flow, vol_rate, bht_rate, tsln, ToVol, inhale_time, disease_type: 0 },
    type: body.type,
    group_key: body.group_key,
    pifr_avg: text(body.medicine_plrf_avg),
    eiv_avg: PkVol,
    apparatus_id: apparatus.id,
    profile: { medicine_bht: text(body.medicine_bht), medicine_eit: text(body.medicine_eit) },
    breath: {
      id,
      jzrid: personId,
      user_id,
      train_model: model,
      breathe_count: 1,
      PkVol,
      version: body.version,
      time: body.time,
      date: dateOf(time),
      pointArray: body.pointArray,
    },
    setting: null,
    apparatus,
  }
}

/** What an assessment says of one inhaler. */
function assessed(inhalation: BreathReport): Fields {
  const { body } = inhalation
  const apparatus = inhalerOf(body.apparatus_id)!
  const { suitable, suggestion } = judged(apparatus, body)
  // The verdict is chosen by suitable alone; the suggestion is appended to it either way.
  const verdict = suitable ? '适合您' : '暂时不适合您，可以和医生商量换用其他装置'
  // These go out under their own names, as numbers, whereas inhalationRecord sends some of them as
  // texts. The two that change their names, PkVol and medicine_plrf_avg, are added separately
  // below.
  const figures = [
    'inhale_flow',
    'ToVol',
    'vol_rate',
    'inhale_time',
    'medicine_eit',
    'bht_rate',
    'medicine_bht',
    'tsln',
  ]
  return {
    ...Object.fromEntries(figures.map((key) => [key, figure(inhalation, key)])),
    eiv_avg: figure(inhalation, 'PkVol'),
    pifr_avg: figure(inhalation, 'medicine_plrf_avg'),
    apparatus,
    assessment_advice: `${apparatus.name}：${verdict}。${suggestion}`,
  }
}
