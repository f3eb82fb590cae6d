/*
 * Answers two requests of the breath games with set figures. The detail route turns the member id
 * into a number and hands it to the function below, which puts it into an otherwise constant
 * record. No state is read or changed, so the same id gets the same figures every time.
 */
import type { Api } from '../api'
import { wholeNumber } from '../fields'
import { ok } from '../reply'

/** A person's profile in the breath games, which the home page loads for whoever is measured. */
export function gameRoutes(api: Api): void {
  api.get('game/swordsman/user-detail', ({ data }) =>
    ok({
      profile: profileOf(wholeNumber(data.member_id)),
      history_max: { MIP: 82, MEP: 96, PIF: 4.1, PEF: 6.8, FVC: 3.9, FIVC: 3.7, FEV1: 3.1, FIV1: 2.9 },
      fighting_value_incre_max_daily: 200,
      gradient_range: [10, 20, 40, 60, 80, 100],
      base_exp_range: [1, 2, 3, 5, 8, 12],
    }),
  )

  // The answer is null whatever the request holds.
  api.get('game/bird/reportid', () => ok(null))
}

/**
 * The one number serves as both person and game record, so the two ids in the answer agree.
 */
function profileOf(personId: number) {
  return {
    id: personId,
    game_record_id: personId,
    skill_id: 1,
    test_id: 0,
    cfg_skill_id: 1,
    cfg_tree_id: 1,
    fighting_value: 360,
    tree_last_date: '',
    tree_allow_times: 3,
    tree_op_times: 0,
    last_total_score: 0,
    test_level: 'B',
    exp_rate: 1,
    strength_value: 60,
    in_skill_value: 52,
    out_skill_value: 58,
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
