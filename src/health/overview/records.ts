import { integer, looseInteger, number, type RecordOf, record, text } from '../../api/read'
import { readableList } from '../../api/readable'

const ScorePieItem = record({ name: text, title: text, value: number })

/** What came of somebody's latest lung-function test. */
export const LungTestSummary = record({
  /** Opens its assessment. */
  group_key: text,
  create_time_title: text,
  lung_age: integer,
  /** How many percent of all participants are worse off. */
  score: integer,
  text_result: text,
  user: record({ age: integer }),
  /** The parts of the health score, each from 0 to 10. */
  pie_data: readableList(ScorePieItem),
})
export type LungTestSummary = RecordOf<typeof LungTestSummary>

const TrainingStatsSummary = record({
  total_days_all: integer,
  continuous_days: integer,
  total_times_all: integer,
  total_times_today: integer,
  total_times_yesterday: integer,
  /** Trainings of the last days; their dates are seconds, as all here. */
  bar_data: readableList(record({ value: integer, date_ts: integer })),
  /** Time spent on clearing the airways, in seconds. */
  rct_data: record({ duration_today_value: looseInteger.or(0), duration_all_value: looseInteger.or(0) }),
  note_data: record({
    definition: readableList(record({ title: text, description: text })),
    disclaimer: text,
  }),
})
export type TrainingStatsSummary = RecordOf<typeof TrainingStatsSummary>

export const TrainingOverview = record({
  /** The "功力". */
  fighting_value: integer,
  test_data: LungTestSummary,
  train_data: TrainingStatsSummary,
})
export type TrainingOverview = RecordOf<typeof TrainingOverview>

export const TrendIndicator = record({
  title_indicator: text,
  unit: text,
  value_latest: number,
  /** Where the axis of its chart ends. */
  ceiling: number,
  value_average: number,
  title_latest: text,
  title_average: text,
  line_data: readableList(record({ date_ts: integer, value: number })),
})
export type TrendIndicator = RecordOf<typeof TrendIndicator>
