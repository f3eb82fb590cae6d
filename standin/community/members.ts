import { type Doctor, doctorRecord, doctors } from '../care/doctors'
import { type Fields, text } from '../fields'
import type { State, User } from '../state'

/** Somebody who writes in the community. */
export interface Member {
  id: number
  /** 1 a patient, 2 a doctor, 3 an agent. */
  role: 1 | 2 | 3
  name: string
  nickname: string
  avatar: string
  introduce: string
  doctor?: Doctor
  company?: string
  /** The account is gone. */
  isCancelled?: boolean
}

const patients: [nickname: string, introduce: string][] = [
  ['海边的风', '慢阻肺六年，每天练呼吸、晒太阳。'],
  ['老周', '戒烟第三年。'],
  ['桂花树', '给妈妈记哮喘日记。'],
  ['小满', '过敏性哮喘，春天最难熬。'],
  ['听雨', '喜欢散步和太极。'],
  ['山间清风', ''],
]

const others: Member[] = [
  ...patients.map(
    ([nickname, introduce], at): Member => ({
      id: 701 + at,
      role: 1,
      name: `用户${701 + at}`,
      nickname,
      avatar: `images/headers/head${701 + at}.png`,
      introduce,
    }),
  ),
  {
    id: 711,
    role: 3,
    name: '孙立',
    nickname: '呼吸训练器小孙',
    avatar: 'images/headers/head711.png',
    introduce: '训练器的使用问题都可以问我。',
    company: '上海静安康复器材有限公司',
  },
  { id: 712, role: 1, name: '用户712', nickname: '已离开的人', avatar: '', introduce: '', isCancelled: true },
  ...doctors.map(
    (doctor): Member => ({
      id: doctor.userId,
      role: 2,
      name: doctor.name,
      nickname: `${doctor.name}医生`,
      avatar: doctor.avatar,
      introduce: doctor.goodAt,
      doctor,
    }),
  ),
]

export function memberBy(state: State, id: unknown): Member | undefined {
  const user = state.users.find((one) => one.id === Number(id))
  return user ? memberOf(user) : others.find((one) => one.id === Number(id))
}

/** A user of the app as the others see them. */
const memberOf = ({ id, profile }: User): Member => ({
  id,
  role: 1,
  name: text(profile.name),
  nickname: text(profile.nickname) || text(profile.name),
  avatar: text(profile.avatar),
  introduce: text(profile.introduce),
})

/** As records name an author, a fan or whoever has liked something. */
export function memberRecord(member: Member, isFollowed: boolean): Fields {
  const { id, role, name, nickname, avatar, introduce, doctor, company, isCancelled } = member
  return {
    id,
    name,
    nickname,
    avatar: avatar || null,
    introduce,
    c_role: String(role),
    role_sub: role === 1 ? 1 : 0,
    cancel: isCancelled ? 2 : 0,
    isfocus: isFollowed ? 1 : 0,
    question_count: id % 4,
    content_count: id % 9,
    day: 30 + (id % 50),
    doctor: doctor ? { ...doctorRecord(doctor), users: null } : null,
    agent: company ? { company, renzheng: '1' } : null,
  }
}
