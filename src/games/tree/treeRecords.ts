import { Field, integer, looseText, numericInteger, type RecordOf, record, toInteger } from '../../api/read'

/** A whole number or the text of one. A text that holds none fails the record, anything else counts as missing. */
const whole = new Field<number>((value, path) =>
  typeof value === 'string' ? numericInteger.read(value, path) : toInteger(value),
).or(0)
const word = looseText.or('')

/** How far somebody has come with their trees. */
const MoneyTreeProgress = record({
  id: whole,
  /** Not 0: another tree has opened since the last visit. */
  tree_upgrade: integer.required(),
  game_record_id: whole,
  cfg_tree_id: whole,
  cfg_skill_id: whole,
  cfg_tree_last_id: whole,
  /** The highest tree that is open. */
  tree_last_level: whole,
  /** Their "功力". */
  fighting_value: whole,
  /** What the next tree takes of it. */
  min_fighting_value: whole,
  tree_last_date: word,
  tree_allow_times: whole,
  tree_op_times: whole,
})

/** One of the four trees. */
export const MoneyTreeConfig = record({
  id: whole,
  title: word,
  /** From 1 to 4. */
  level: whole,
  icon: word,
  min_fighting_value: whole,
  /** From 0 to 8. It decides how the tree looks and what its breaths are worth. */
  difficulty_level: whole,
  /** In cmH2O. */
  target_load: whole,
  daily_op_time: whole,
  sort: whole,
  reward_min: whole,
  reward_max: whole,
  /** Of one group. */
  breathe_count: whole,
  total_roles: whole,
  create_time: word,
  update_time: word,
  delete_time: word,
  next_fighting_value: whole,
  profile: MoneyTreeProgress.required(),
})
export type MoneyTreeConfig = RecordOf<typeof MoneyTreeConfig>
