import { toNumber } from '../../api/read'
import type { DoctorProfile } from '../../session/records/DoctorProfile'

/** The two ways to consult a doctor, by the number that the back end gives each. `fee` and `work` are keys of a doctor. */
export const consultationTypes = {
  1: {
    name: '图文咨询',
    short: '图文',
    fee: 'Consultationfees1',
    work: 'tuwen_work',
    notes: ['通过文字、图片与医生线上沟通', '1.接诊后24小时内可不限次数交流', '2.医生24小时未接诊，自动退款'],
  },
  2: {
    name: '电话咨询',
    short: '电话',
    fee: 'Consultationfees2',
    work: 'tel_work',
    notes: ['通过电话与医生沟通', '1.下单后24小时内接通电话，否则可申请退款', '2.通话时长最快15分钟'],
  },
} as const

export type ConsultationType = keyof typeof consultationTypes

export const bothTypes: readonly ConsultationType[] = [1, 2]

export const isOffered = (type: ConsultationType, doctor?: DoctorProfile) =>
  doctor?.[consultationTypes[type].work] === '1'

/** What a doctor takes for it, in yuan. */
export const feeOf = (type: ConsultationType, doctor: DoctorProfile) =>
  toNumber(doctor[consultationTypes[type].fee]) ?? 0

/** What the button that begins a consultation says, and whether it does. */
export function startOf(doctor: DoctorProfile, type?: ConsultationType): { text: string; canStart: boolean } {
  if (!type) return { text: '选择问诊方式', canStart: false }
  if (doctor.jiezhen !== '1') return { text: '停诊', canStart: false }
  return isOffered(type, doctor)
    ? { text: '开始问诊', canStart: true }
    : { text: `${consultationTypes[type].short}停诊`, canStart: false }
}
