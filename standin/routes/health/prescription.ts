/*
 * Plays the part of a doctor's prescriptions: it lists the prescribed duties, records what a
 * patient did of them and describes the breathing training of a project. Executions that are
 * posted land in `done`, from which the daily plan works out its percentages. The breathing
 * prescription instead counts today's stored rehabilitation reports. It asks for a Borg rating of
 * a training until the small web page at the end has put that report's id into `rated`. Both
 * collections belong to one call of `prescriptionRoutes` and aren't part of `state`.
 */
import { ReportSource, TrainModel } from '../../../src/measure/breath'
import { dateOf, localDate } from '../../../src/platform/dates'
import type { Api } from '../../api'
import { type Fields, text, wholeNumber } from '../../fields'
import { dutiesOf, prescriptionOf } from '../../health/prescriptions'
import { figure, personOf, reportsOf } from '../../health/reports'
import { webPage } from '../../media/webPages'
import { fail, ok } from '../../reply'
import type { Person } from '../../state'

/** What doctors prescribe for rehabilitation, and what their patients have done of it. */
export function prescriptionRoutes(api: Api): void {
  const { state } = api
  const done: { personId: number; day: string; contentId: number; times: number }[] = []

  api.get('partner/prescribe-health/daily-plan-list', ({ data }) => {
    const person = personOf(state, data.jzrid)
    // Until something is prescribed the answer is an empty list, not an object with empty parts.
    if (!person || prescriptionOf(person).stage !== 'prescribed') return ok([])
    const { tasks, treatment } = dutiesOf(prescriptionOf(person))
    // The share of today's due amount, capped at 100: 2 of 3 times give 67, and 4 of 3 still give
    // 100.
    const today = [...tasks, ...treatment].map(({ task: { planConfig }, due }) => {
      const times = done
        .filter(
          ({ personId, day, contentId }) =>
            personId === person.id && day === localDate() && contentId === planConfig.id,
        )
        .reduce((sum, each) => sum + each.times, 0)
      return [planConfig.key, Math.min(100, Math.round((100 * times) / due))] as const
    })
    // Counts the entries of all days, whatever their `times`. Each adds 5 to the percentage, which
    // reaches 100 at the fourteenth.
    const trainings = done.filter(({ personId }) => personId === person.id).length
    return ok({
      tasks: { list: [{ tasks: tasks.map(({ task }) => task) }] },
      treatPlan: { list: [{ tasks: treatment.map(({ task }) => task) }] },
      completeCondition: {
        week: [
          { item: '呼吸训练', num: 4 + trainings, unit: '次', percentage: Math.min(100, 30 + 5 * trainings) },
          { item: '有氧运动', num: 2, unit: '次', percentage: 40 },
        ],
        // Nobody counts what a patient only confirms.
        today: Object.fromEntries(today.filter(([key, percent]) => percent > 0 || !/[78]$/.test(key))),
      },
    })
  })

  api.get('partner/prescribe-health/plan-assessment-data', ({ data }) => {
    const person = personOf(state, data.jzrid)
    // While the scales are missing, neither is complete; once prescribed, both are; at a stage in
    // between only the scales are.
    const stage = person && prescriptionOf(person).stage
    return ok({ SCALE: { complete: stage !== 'scalesMissing' }, PLAN: { complete: stage === 'prescribed' } })
  })

  api.get('partner/prescribe/getquestionnairelist', () => ok({ list: [] }))

  api.post('partner/prescribe/addplanexecutiondata', ({ data }) => {
    const person = personOf(state, data.jzrid)
    const { tasks, treatment } = dutiesOf(prescriptionOf(person!))
    const contentId = wholeNumber(data.plan_content_id)
    // An id that is no longer among the duties is refused and not recorded, as it could never
    // count towards a percentage.
    if (![...tasks, ...treatment].some(({ task }) => task.planConfig.id === contentId))
      return fail('处方已更新')
    done.push({ personId: person!.id, day: localDate(), contentId, times: wholeNumber(data.times) })
    return ok()
  })

  // Ids of the reports whose exertion was rated; filled by the Borg page and read by
  // `breathingPrescription`.
  const rated = new Set<number>()

  api.get('partner/r4pulm/prescription', ({ data, user }) => {
    // The person comes from the signed-in user and not from the request, whose prescription id
    // merely has to be other than 0.
    const person = state.persons.find(({ inProject, user_id }) => inProject && user_id === user.id)
    if (!person || !wholeNumber(data.prescription_id)) return fail('未找到康复处方')
    return ok(breathingPrescription(person))
  })

  function breathingPrescription(person: Person): Fields {
    const prescription = prescriptionOf(person)
    // Each version asks for one breath more: version 1 has 3 groups of 6 breaths, 18 a day.
    const [groups, breaths] = [3, 5 + prescription.version]
    const trainings = reportsOf(state, person).filter(
      ({ body, time }) => body.source === ReportSource.rehab && dateOf(time) === localDate(),
    )
    const unrated = trainings.find(({ id }) => !rated.has(id))
    // A rating that is still open goes first. The prescription then stays unseen, so the notice
    // appears on a later request, after the rating. Once it was given, `isSeen` keeps it from
    // coming again.
    const isNew = !unrated && !prescription.isSeen
    if (isNew) prescription.isSeen = true
    return {
      title: '慢阻肺呼吸肌康复训练',
      contacts: person,
      start_date: '2026-01-05',
      end_date: '2027-01-04',
      train_model: TrainModel.inhaleTraining,
      // The second one is against a load.
      train_type: prescription.version % 2 ? 1 : 2,
      difficultyLevel: 3,
      target_load: 30,
      batch_daily: groups,
      breathe_count: breaths,
      daily: {
        breathe_count: trainings.reduce((sum, report) => sum + figure(report, 'breathe_count'), 0),
        total_breathe: groups * breaths,
      },
      daily_complete_times: trainings.length,
      daily_remaining_times: Math.max(0, groups - trainings.length),
      borg: unrated && { id: unrated.id },
      is_new: isNew ? 1 : 0,
    }
  }

  /** The page asks for itself once more with the answer. */
  api.open.get('partner/r4pulm/borg', ({ data }) => {
    // Checked as text, because the answer "0" has to count too and would be falsy as a number. The
    // first load carries no score and only shows the buttons. Which score was chosen isn't kept,
    // just that there was one.
    if (text(data.score)) rated.add(wholeNumber(data.borg_id))
    return webPage(
      'Borg评分',
      `<script>
  const rate = (score) => fetch(location.href + '&score=' + score).then(() => send('tovu://webview/close'))
</script>
${['0 完全没有', '2 轻微', '5 严重', '10 极重']
  .map((step) => `<button onclick="rate(${Number.parseInt(step, 10)})">${step}</button>`)
  .join('\n')}`,
    )
  })
}
