import type { DoctorProfile } from '../../user/records/DoctorProfile'

/** The two ways to consult a doctor, by the number that the back end gives each. */
export const consultationTypes = {
  1: {
    name: '图文咨询',
    short: '图文',
    fee: 'Consultationfees1',
    isOffered: 'tuwen_work',
    notes: ['通过文字、图片与医生线上沟通', '1.接诊后24小时内可不限次数交流', '2.医生24小时未接诊，自动退款'],
  },
  2: {
    name: '电话咨询',
    short: '电话',
    fee: 'Consultationfees2',
    isOffered: 'tel_work',
    notes: ['通过电话与医生沟通', '1.下单后24小时内接通电话，否则可申请退款', '2.通话时长最快15分钟'],
  },
} as const

export type ConsultationType = keyof typeof consultationTypes

/** What the button that begins a consultation says, and whether it does. */
export function startOf(doctor: DoctorProfile, type?: ConsultationType): { text: string; canStart: boolean } {
  if (!type) return { text: '选择问诊方式', canStart: false }
  if (doctor.jiezhen !== '1') return { text: '停诊', canStart: false }
  const { short, isOffered } = consultationTypes[type]
  return doctor[isOffered] === '1'
    ? { text: '开始问诊', canStart: true }
    : { text: `${short}停诊`, canStart: false }
}
