/*
 * Answers what the pages before a training or therapy need: the text of a notice, the saving of a
 * consent, a line of encouragement and a doctor's suggestion. Most answers are fixed and come from
 * the tables at the end. Only the consent changes anything, by setting a flag on the person in the
 * shared state.
 */
import type { Api } from '../../api'
import { type Fields, text, wholeNumber } from '../../fields'
import { fail, ok } from '../../reply'

/** What the set-up pages of training and therapy ask for. */
export function trainingRoutes(api: Api): void {
  // The id is converted first, so one that arrives as text still matches the numeric id.
  const personOf = (id: unknown) => api.state.persons.find((person) => person.id === wholeNumber(id))

  api.get('appcommon/query-clause-one', ({ data }) => {
    // The title itself is the key, so it has to match an entry of `notices` to the letter.
    const content = notices[text(data.title)]
    return content ? ok({ title: data.title, content }) : fail('未找到该协议')
  })

  api.post('veridaza/contact/traintreatysave', ({ data }) => {
    const person = personOf(data.id)
    if (!person) return fail('未找到该联系人')
    // A type that isn't in `consents` sets nothing, yet is answered as saved. For type 2,
    // `treaty_skill` becomes 1.
    const training = consents[wholeNumber(data.type)]
    if (training) person[training] = 1
    return ok(null, '保存成功')
  })

  api.get('breath/dashborad/train-status', () => ok({ message: '每天坚持训练，呼吸会更有力' }))

  // Whoever takes part in a rehabilitation project has a doctor who prescribes.
  api.get('plan/suggestion/have', ({ data }) =>
    ok(personOf(data.jzrid)?.inProject ? suggestion : { status: 0 }),
  )
  // Confirms without storing, so the same suggestion is offered again next time.
  api.post('plan/suggestion/usersave', () => ok(null, '保存成功'))
}

/** What was agreed to, by its type. */
const consents: Record<number, 'treaty_tree' | 'treaty_skill' | 'treaty_birds'> = {
  1: 'treaty_tree',
  2: 'treaty_skill',
  3: 'treaty_birds',
}

/**
 * One object shared by everyone in a project; changing it for one person would change it for all.
 */
const suggestion: Fields = {
  status: 2,
  suggestion: {
    id: 501,
    suggestion_id: 77,
    param_data: {
      train_day: 3,
      train_type: 1,
      mip: 52,
      mep: 61,
      train_list: [
        { train_model: 3, breathe_count: 12, target_load_now: 15 },
        { train_model: 4, breathe_count: 10, target_load_now: 18 },
      ],
    },
  },
}

/**
 * The texts are HTML and go out as they stand.
 */
const notices: Record<string, string> = {
  用户授权开通顾问服务协议: `<p>哮喘日记帮助您和医生了解病情，<strong>不能代替诊断和急救。</strong></p>
<p>您记录的症状、用药和峰流速会提供给您的管理医生。提示的用药来自医生为您制定的行动计划。</p>
<p>如出现严重气喘、说话困难或嘴唇发紫，请立即拨打急救电话。</p>`,
  Ombrix用户授权开通顾问服务协议: `<p>您购买健康指导后，顾问在服务期内可以查看您和家人的训练报告、测试报告和气道廓清报告。</p>
<p>顾问会得到您的注册手机号，只用于健康指导。服务结束后，顾问不再能查看新的报告。</p>`,
  训练风险提示: `<p>呼吸训练会增加呼吸肌的负荷。<strong>有以下情况时请先咨询医生：</strong></p>
<ul><li>近期有气胸、咯血或胸腹部手术</li><li>未控制的高血压或不稳定型心绞痛</li><li>哮喘急性发作或慢阻肺急性加重</li></ul>
<p>训练中如出现头晕、胸闷、胸痛或明显气促，请立即停止，休息后仍不缓解请及时就医。</p>
<p>请在专业人员指导下选择训练阻抗，由低到高循序渐进。</p>`,
  气道廓清风险提示: `<p>振动正压通气帮助松动和排出痰液。<strong>有以下情况时请勿使用：</strong></p>
<ul><li>未引流的气胸</li><li>活动性咯血</li><li>近期面部、食管或颅脑手术</li></ul>
<p>请在饭前或饭后两小时进行。如感到头晕或胸闷，请停止训练并平静呼吸。</p>`,
}
