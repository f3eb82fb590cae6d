import type { Fields } from '../fields'

/** `area` is the id of its district; the first four digits of that are its city's, the first two its province's. */
export const hospitals = [
  { id: 1, name: '北京朝晖医院', area: '110105', level: 1 },
  { id: 2, name: '北京海淀呼吸病医院', area: '110108', level: 2 },
  { id: 3, name: '上海静安中心医院', area: '310106', level: 1 },
  { id: 4, name: '广州越秀人民医院', area: '440104', level: 1 },
  { id: 5, name: '深圳南山康复医院', area: '440305', level: 3 },
  { id: 6, name: '成都青羊第一医院', area: '510105', level: 2 },
]

export const levels = [
  { id: 1, title: '三级甲等' },
  { id: 2, title: '三级乙等' },
  { id: 3, title: '二级甲等' },
]

export const departments = [
  { id: 1, title: '呼吸内科' },
  { id: 2, title: '康复医学科' },
  { id: 3, title: '儿科' },
  { id: 4, title: '变态反应科' },
]

export const positions = [
  { id: 1, title: '主任医师' },
  { id: 2, title: '副主任医师' },
  { id: 3, title: '主治医师' },
]

/** Whom the app can consult. */
export interface Doctor {
  /** The id of the doctor as a user, by which everything finds them. */
  userId: number
  name: string
  avatar: string
  hospital: (typeof hospitals)[number]
  department: (typeof departments)[number]
  position: (typeof positions)[number]
  /** Whether they see patients now, and in which way. */
  isOpen: boolean
  byText: boolean
  byPhone: boolean
  fees: [text: number, phone: number]
  goodAt: string
}

const names = '王建国 李文静 张晓梅 刘志强 陈思远 杨丽华 赵明哲 黄雅琴 周海涛 吴佩芳 徐立新 孙玉梅'
  .concat(' 马国栋 朱慧敏 胡长春 郭晓丹 何俊杰 高淑芬 林泽宇 罗敏仪')
  .split(' ')

const skills = [
  '慢阻肺、支气管哮喘的长期管理，肺功能异常的诊断',
  '肺康复训练、呼吸肌训练，术后呼吸功能恢复',
  '儿童哮喘、反复呼吸道感染、过敏性咳嗽',
  '过敏性鼻炎合并哮喘、过敏原检测与脱敏治疗',
]

/** The first one takes every kind of consultation; of the others some don't, and a few see nobody. */
export const doctors: Doctor[] = names.map((name, at) => {
  const department = departments[at % departments.length]!
  return {
    userId: 801 + at,
    name,
    avatar: `images/headers/head${801 + at}.png`,
    hospital: hospitals[at % hospitals.length]!,
    department,
    position: positions[at % positions.length]!,
    isOpen: at % 5 !== 3,
    byText: at % 7 !== 4,
    byPhone: at % 4 !== 2,
    fees: [30 + (at % 6) * 10.5, 60 + (at % 5) * 20],
    goodAt: skills[department.id - 1]!,
  }
})

export const doctorBy = (userId: unknown) => doctors.find((doctor) => doctor.userId === Number(userId))

/** Consultations are sold as products of the shop. */
export const productOf = (doctor: Doctor) => 9000 + doctor.userId

/** As the app reads doctors everywhere. */
export function doctorRecord(doctor: Doctor): Fields {
  const { userId, name, avatar, hospital, department, position, fees } = doctor
  const flag = (isOn: boolean) => (isOn ? '1' : '0')
  return {
    id: String(userId - 800),
    user_id: String(userId),
    name,
    avatar,
    hospital: String(hospital.id),
    hospitalName: { id: hospital.id, name: hospital.name },
    categoryDepartment: department,
    categoryPosition: position,
    goodAt: doctor.goodAt,
    introduction: `从事${department.title}临床工作${12 + (userId % 17)}年，在${hospital.name}出诊。`,
    jiezhen: flag(doctor.isOpen),
    jiezhenlv: String(98 - (userId % 7)),
    jiezhennum: String(120 + (userId % 9) * 37),
    positiveRate: String(99 - (userId % 6)),
    Consultationfees1: String(fees[0]),
    Consultationfees2: String(fees[1]),
    tuwen_work: flag(doctor.byText),
    tel_work: flag(doctor.byPhone),
    product_id: String(productOf(doctor)),
    renzheng: '1',
    role_sub: 0,
    users: { id: userId, name, nickname: name, avatar, c_role: '2', role_sub: 0 },
  }
}
