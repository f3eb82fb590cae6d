/*
 * Serves the profile of the breath games, the skills with a person's progress, and the paths of
 * the guide media. Profile and progress are worked out anew at each request from the reports in
 * the shared state, so a training stored there counts from the next request on. The profile counts
 * trainings of today, while the skills count them over all days.
 */
import { isTraining, TrainModel } from '../../../src/measure/breath'
import { dateOf, localDate } from '../../../src/platform/dates'
import type { Api } from '../../api'
import { wholeNumber } from '../../fields'
import { isTest, personOf, reportsOf } from '../../health/reports'
import { ok } from '../../reply'
import type { State } from '../../state'

/** How much "功力" a training earns. */
export const fightingValueGain = 12

/** Everybody's "功力" of yesterday. */
export const EARLIER_VALUE = 360

/** What a person's training of today has added to. */
export function fightingValueOf(state: State, personId: number): number {
  // Report times are compared with this as text, so they must begin with the date in the same
  // form. A time of today is longer than the bare date and sorts after it.
  const today = localDate()
  const trainings = state.reports.filter(
    (report) => report.personId === personId && isTraining(report.model) && report.time >= today,
  )
  // Two trainings today give 360 + 12 * 2 = 384. On a day without any the value is back at 360,
  // since earlier trainings add nothing.
  return EARLIER_VALUE + fightingValueGain * trainings.length
}

/** How far a person has come in the breath games, and the two skills that grow with each day of training. */
export function gameRoutes(api: Api): void {
  const { state } = api

  // The game record of a person has the person's own id. What they measure from today on changes it.
  function profileOf(personId: number) {
    const today = localDate()
    // Tests are still among these; the two counts below pick out the trainings by their model.
    const reports = state.reports.filter((report) => report.personId === personId && report.time >= today)
    const inhaled = reports.filter(({ model }) => model === TrainModel.inhaleTraining).length
    const exhaled = reports.filter(({ model }) => model === TrainModel.exhaleTraining).length
    // Two inhaling trainings today raise in_skill_value from 52 to 54 and leave out_skill_value at
    // 58. The test_id is 0 as long as the person has no test.
    return {
      id: personId,
      game_record_id: personId,
      skill_id: 1,
      test_id: reportsOf(state, personOf(state, personId)).find(isTest)?.id ?? 0,
      cfg_skill_id: 1,
      cfg_tree_id: 1,
      fighting_value: fightingValueOf(state, personId),
      tree_last_date: '',
      tree_allow_times: 3,
      tree_op_times: 0,
      last_total_score: 0,
      test_level: 'B',
      exp_rate: 100,
      strength_value: 60,
      in_skill_value: 52 + inhaled,
      out_skill_value: 58 + exhaled,
      power_value: 64,
      resilience_value: 49,
      change_skill_type_at: '',
      change_skill_type_times: 0,
      title: '吐纳入门',
      skill_finished_days: 0,
      skill_finished_groups: 0,
      skill_succession_days: 0,
      test_enable: 1,
      create_time: '2025-03-18 09:30:00',
      update_time: '2025-03-18 09:30:00',
    }
  }

  api.get('game/swordsman/user-detail', ({ data }) =>
    ok({
      profile: profileOf(wholeNumber(data.member_id)),
      history_max: { MIP: 82, MEP: 96, PIF: 4.1, PEF: 6.8, FVC: 3.9, FIVC: 3.7, FEV1: 3.1, FIV1: 2.9 },
      fighting_value_incre_max_daily: 200,
      gradient_range: [10, 20, 40, 60, 80, 100],
      base_exp_range: [1, 2, 3, 5, 8, 12],
    }),
  )

  api.get('game/swordsman/listskill', ({ data }) => {
    const game_record_id = wholeNumber(data.game_record_id)
    const reports = reportsOf(state, personOf(state, game_record_id))
    // The list of skills stands further down the module. That works because this runs on a
    // request, when the module has long been loaded.
    const progress = skills.map((cfgskill) => {
      const trainings = reports.filter(({ model }) => model === cfgskill.train_model)
      // A set, because several trainings on one day make one finished day but several groups:
      // three trainings on two days give 2 days and 3 groups.
      const days = new Set(trainings.map(({ time }) => dateOf(time)))
      // Person 7 and skill 2 give the id 72. Skill ids must stay below 10, or skill 11 of person 7
      // would collide with skill 1 of person 8. The last date is taken from the first training
      // found, so it relies on the reports coming newest first.
      return {
        id: 10 * game_record_id + cfgskill.id,
        game_record_id,
        cfg_skill_id: cfgskill.id,
        finished_days: days.size,
        finished_last_date: trainings[0]?.time ?? null,
        finished_groups: trainings.length,
        cfgskill,
      }
    })
    return ok({ skills: progress })
  })

  api.get('breath/record/getbreathguidesetting', () =>
    ok({
      breathe_training_guide_video_url: '/img/films/breathing.m3u8',
      breathe_in_training_guide_img: 'images/guide/吸气.png',
      breathe_out_training_guide_img: 'images/guide/呼气.png',
    }),
  )
}

/** The first one is short, for whoever just wants to see a training through. */
const skills = [
  {
    id: 2,
    type: 2,
    title: '松风吐息',
    difficulty_level: 1,
    total_days: 14,
    groups_each_day: 1,
    times_each_group: 3,
    train_type: 2,
    train_model: TrainModel.exhaleTraining,
    target_load: 15,
  },
  {
    id: 1,
    type: 1,
    title: '清泉纳气',
    difficulty_level: 2,
    total_days: 14,
    groups_each_day: 1,
    times_each_group: 6,
    train_type: 1,
    train_model: TrainModel.inhaleTraining,
    target_load: 20,
  },
]
