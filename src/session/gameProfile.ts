import {
  integer,
  list,
  looseInteger,
  looseNumber,
  looseText,
  number,
  type RecordOf,
  record,
  text,
  textForm,
} from '../api/read'

/** Beyond these a breath can't be human. A missing limit is none. */
export const AbnormalBreathLimits = record({
  /** cmH2O. */
  mip: looseNumber.or(Infinity),
  mep: looseNumber.or(Infinity),
  /** Litres. */
  fvc_fivc: looseNumber.or(Infinity),
  /** L/s. */
  pef_pif: looseNumber.or(Infinity),
  /** What the values of such a breath are divided by before they are shown. */
  rate: looseNumber.or(1),
})
export type AbnormalBreathLimits = RecordOf<typeof AbnormalBreathLimits>

/** How far a person has come in the breath games. */
export const TrainingSkillRecord = record({
  id: looseInteger.or(0),
  game_record_id: integer,
  skill_id: looseInteger,
  /** 0: no breath test yet. */
  test_id: integer,
  cfg_skill_id: looseInteger,
  cfg_tree_id: looseInteger,
  fighting_value: integer,
  tree_last_date: looseText,
  tree_allow_times: looseInteger,
  tree_op_times: looseInteger,
  last_total_score: looseInteger.or(0),
  test_level: textForm.or('0'),
  exp_rate: integer,
  strength_value: integer,
  in_skill_value: integer,
  out_skill_value: integer,
  power_value: integer,
  resilience_value: integer,
  change_skill_type_at: looseText,
  change_skill_type_times: looseInteger,
  title: text,
  skill_finished_days: looseInteger,
  skill_finished_groups: looseInteger,
  skill_succession_days: looseInteger,
  test_enable: looseInteger,
  create_time: looseText,
  update_time: looseText,
})
export type TrainingSkillRecord = RecordOf<typeof TrainingSkillRecord>

const BestFigures = record({
  MIP: number.or(0),
  MEP: number.or(0),
  PIF: number.or(0),
  PEF: number.or(0),
  FVC: number.or(0),
  FIVC: number.or(0),
  FEV1: number.or(0),
  FIV1: number.or(0),
})

/** What the games need to turn a breath into points. */
export const FightingValueConfig = record({
  history_max: BestFigures.or(BestFigures.fromJson({})),
  fighting_value_incre_max_daily: looseInteger,
  base_exp_range: list(number),
  gradient_range: list(number),
})
export type FightingValueConfig = RecordOf<typeof FightingValueConfig>
