import { localTime } from '../../src/platform/dates'
import type { Fields } from '../fields'
import type { State } from '../state'

/** Something that a tribe does together. */
interface Activity {
  id: number
  tribe: number
  /** 1 a lecture, 2 a clinic, 3 an exchange, 4 a live stream, 5 a free clinic, 7 a meeting. */
  type: number
  title: string
  text: string
  images: string
  start: Date
  end: Date
  /** Users who take part. */
  bookedBy: Set<number>
}

const HOUR = 3_600_000
const DAY = 24 * HOUR

/** As its title says. */
const daysToWednesday = () => 1 + ((9 - new Date().getDay()) % 7)

type Sample = [tribe: number, type: number, inDays: number, title: string, text: string, images?: string[]]

const samples = (): Sample[] => [
  [
    301,
    1,
    daysToWednesday(),
    '换季哮喘怎么防：周三晚上见',
    '王医生在线讲课四十分钟，之后回答大家的问题。\n请提前准备好最近一周的峰流速记录。',
    ['讲座', '提纲', '用药'],
  ],
  [301, 2, 5, '门诊加号：每人十五分钟', '请带上近三个月的肺功能报告。'],
  [301, 4, -1, '直播回顾：缩唇呼吸', '错过直播的朋友可以看文字整理。'],
  [301, 6, -12, '公园慢走签到', '绕湖走三公里，累了就停下来做缩唇呼吸。', ['公园']],
  [305, 7, 9, '用户交流会', '和工程师聊聊您想要的新功能。'],
  [302, 5, 3, '周末义诊：看懂您的报告', '请带上最近一次的肺功能报告。'],
]

const kept = new WeakMap<State, Activity[]>()

export function activitiesOf(state: State): Activity[] {
  const activities =
    kept.get(state) ??
    samples().map(([tribe, type, inDays, title, text, images = []], at) => {
      const start = new Date(Date.now() + inDays * DAY)
      start.setHours(19, 30, 0, 0)
      return {
        id: at + 1,
        tribe,
        type,
        title,
        text,
        images: images.map((name) => `images/activities/${name}.jpg`).join(),
        start,
        end: new Date(start.getTime() + 1.5 * HOUR),
        bookedBy: new Set<number>(),
      }
    })
  kept.set(state, activities)
  return activities
}

export const isAhead = ({ end }: Activity) => end.getTime() > Date.now()

export function activityRecord(activity: Activity, viewer: number): Fields {
  const { id, type, title, text, images, start, end, bookedBy } = activity
  const created = localTime(new Date(start.getTime() - 9 * DAY))
  return {
    id,
    content_id: 90_000 + id,
    title,
    type,
    start_time: localTime(start),
    end_time: localTime(end),
    enabled: 1,
    create_time: created,
    update_time: created,
    is_member: bookedBy.has(viewer) ? 1 : 0,
    state: isAhead(activity) ? 1 : 2,
    content: { id: 90_000 + id, type: 1, title, introtext: text, fulltext: text, img: images, created },
  }
}
