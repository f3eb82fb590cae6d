import { localTime } from '../../src/platform/dates'
import type { Fields } from '../fields'
import type { State } from '../state'
import { consultationsOf } from './consultations'
import { doctorBy } from './doctors'

const patients = ['晨光', '海边的风', '老周', '桂花树', '小满', '听雨', '阿珍']
const praise = [
  '医生很耐心，把用药的步骤讲得清清楚楚。',
  '回复很快，咳嗽好多了，谢谢！',
  '建议很具体，已经按方案做呼吸训练了。',
  '等了一会儿才接诊，不过解答得很仔细。',
  '讲得明白，家里老人也听得懂。',
]

const DAY = 86_400_000

/** What patients said of a doctor, the newest first: this account's own stars before the others'. */
export function commentsOn(state: State, doctorId: unknown): Fields[] {
  const doctor = doctorBy(doctorId)
  if (!doctor) return []
  const own = consultationsOf(state)
    .filter((one) => one.doctor === doctor && one.stars)
    .map(({ user, stars, created, opinion = '' }) => ({
      avatar: user.profile.avatar,
      nickname: user.profile.nickname,
      date: localTime(created).slice(0, 10),
      level_wz: String(stars),
      content: opinion,
    }))
  // Some have more than a page of them, one has none.
  const count = (doctor.userId * 7) % 41
  const others = Array.from({ length: count }, (_, at) => ({
    avatar: `images/headers/head${at}.png`,
    nickname: patients[at % patients.length],
    date: localTime(new Date(Date.now() - (at + 2) * 3 * DAY)).slice(0, 10),
    level_wz: String(5 - (at % 3)),
    content: praise[(at + doctor.userId) % praise.length],
  }))
  return [...own, ...others]
}
