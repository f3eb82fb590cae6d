import type { State } from '../state'
import { book, type Consultation, openCase, say, writtenAdvice } from './consultations'
import { doctors } from './doctors'

const MINUTE = 60_000
const DAY = 24 * 60 * MINUTE

/** Gives the sample account a consultation in each state, the newest first, and enough older ones for a second page. */
export function addSampleConsultations(state: State): void {
  const [user] = state.users
  const person = state.persons.find(({ user_id }) => user_id === user?.id)
  if (!user || !person) return

  const add = (type: 1 | 2, doctor: number, age: number, jbmc: string, content: string, isQuick = false) => {
    const request = {
      type,
      doctorid: doctors[doctor]?.userId,
      jzrid: person.id,
      tel: user.phone,
      sfjz: '1',
      jbmc,
      content,
      tonghua: type === 2 ? '今天 18:00-20:00' : null,
      imgs: type === 1 ? 'images/inquiry/胸片.jpg,images/inquiry/化验单.jpg' : '',
    }
    const consultation = book(state, user, request, isQuick)
    consultation.created = new Date(Date.now() - age)
    return consultation
  }
  const paid = (consultation: Consultation, known: Partial<Consultation>) => {
    const after = (minutes: number) => new Date(consultation.created.getTime() + minutes * MINUTE)
    Object.assign(consultation, { paid: after(2), payType: '微信', ...known })
    openCase(state, consultation)
    return { consultation, after }
  }

  for (let month = 6; month >= 1; month--)
    paid(
      add(1, month % 3, month * 30 * DAY, '慢性咳嗽', `第${7 - month}次复诊，咳嗽比上个月少了，想调整用药。`),
      {
        state: '4',
        stars: 5,
      },
    )

  Object.assign(add(1, 2, 9 * DAY, '咽炎', '嗓子干痒一周，不发烧。'), { state: '5', reason: '超时未支付' })
  paid(add(2, 1, 8 * DAY, '睡眠呼吸暂停', '家人说我夜里打鼾会停顿，白天很困。'), {
    state: '5',
    reason: '医生暂时无法接诊',
  })
  paid(add(1, 0, 6 * DAY, '支气管哮喘', '换季后胸闷，爬三楼需要休息一次。'), {
    state: '4',
    stars: 4,
    opinion: '回复及时，用药说得很明白。',
  })

  const call = paid(add(2, 0, 3 * DAY, '慢阻肺', '走快了会喘，想了解家里怎么做呼吸训练。'), { state: '4' })
  call.consultation.message = { ...writtenAdvice(), time: call.after(90) }

  paid(add(2, 4, 60 * MINUTE, '过敏性鼻炎', '早上连续打喷嚏，想问脱敏治疗。'), { state: '2' })
  const talk = paid(add(1, 0, 40 * MINUTE, '支气管哮喘', '夜里咳嗽两次，吸药后能缓解，需要加量吗？'), {
    state: '2',
  }).consultation
  say(state, talk, { from: user.id, kind: 1, content: '医生您好，夜里咳嗽两次，需要加量吗？' })
  say(state, talk, { from: doctors[0]!.userId, kind: 1, content: '先不加量。最近有没有接触花粉或宠物？' })

  paid(add(1, 0, 20 * MINUTE, '感冒后咳嗽', '感冒好了两周，还在干咳。', true), { state: '1' })
  add(1, 0, 0, '运动性哮喘', '运动后胸闷，想问运动前要不要先用药。')
}
