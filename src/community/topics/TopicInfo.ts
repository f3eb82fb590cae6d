import { any, integer, looseText, type RecordOf, record, text } from '../../api/read'

/** What users write about together. */
export const TopicInfo = record({
  id: integer,
  title: text,
  description: text,
  /** A sign beside the title, such as "热". */
  icon_name: text,
  start_time: looseText,
  end_time: looseText,
  total_people: integer,
  total_view: integer,
  create_time: looseText,
  update_time: looseText,
  delete_time: any,
  recommend_time: looseText,
})
export type TopicInfo = RecordOf<typeof TopicInfo>

const labelColours = new Map([
  ['热', '#f15353'],
  ['荐', '#03bc5b'],
  ['奖', '#fca001'],
])

/** Of the sign beside a topic's title. */
export const topicLabelColour = (label: string) => labelColours.get(label) ?? '#378eef'
