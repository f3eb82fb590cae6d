import { any, integer, type RecordOf, record, text } from '../../api/read'

/** What users write about together. */
export const TopicInfo = record({
  id: integer,
  title: text,
  description: text,
  /** A sign beside the title, such as "热". */
  icon_name: text,
  start_time: text,
  end_time: text,
  total_people: integer,
  total_view: integer,
  create_time: text,
  update_time: text,
  delete_time: any,
  recommend_time: text,
})
export type TopicInfo = RecordOf<typeof TopicInfo>

const labelColours = new Map([
  ['热', '#f15353'],
  ['荐', '#03bc5b'],
  ['奖', '#fca001'],
])

/** Of the sign beside a topic's title. */
export const topicLabelColour = (label: string) => labelColours.get(label) ?? '#378eef'
