import { expect, test } from 'vitest'
import type { JsonObject } from '../../api'
import { consultationView, isPaid } from './consultationView'
import { InquiryInfo } from './InquiryInfo'
import { ServiceOrder } from './ServiceOrder'

const consultation = (json: JsonObject) => ({
  order: InquiryInfo.fromJson(json),
  service: ServiceOrder.fromJson(json),
})

const text = { type: '1', doctorname: '王建国', comment: '0' }
const call = { ...text, type: '2' }

test.each<[JsonObject, title: string, hint: string | undefined, button?: string, step?: string]>([
  [
    { ...text, state: '0', endtime: '14分钟' },
    '订单待支付',
    '请在14分钟内完成支付，超时订单自动取消',
    '去支付',
    'pay',
  ],
  [{ ...text, state: 0 }, '订单待支付', '请在内完成支付，超时订单自动取消', '去支付', 'pay'],
  [{ ...text, state: '1' }, '订单待接诊', '已通知医生尽快接诊，请耐心等待'],
  [{ ...text, state: '2' }, '订单服务问诊中', undefined, '进入问诊', 'chat'],
  [{ ...call, state: '2' }, '订单服务问诊中', undefined, '等待医生电话'],
  [{ ...text, state: '4' }, '订单已完成', undefined, '联系医生复诊', 'chat'],
  [{ ...call, state: '4' }, '订单已完成', undefined, '联系医生复诊', 'doctor'],
  [
    { ...call, state: '5', reason: '医生未接诊', pay_date: '2026-03-09 08:05:00' },
    '订单已取消',
    '取消原因：医生未接诊，费用将于5个工作日内退回',
    '联系医生',
    'doctor',
  ],
  [{ ...text, state: '5', reason: '超时未支付' }, '订单已取消', '取消原因：超时未支付', '联系医生', 'doctor'],
  [{ type: '1', state: '5', reason: 'null' }, '订单已取消', ''],
  [{ ...text, state: '3' }, '订单状态未知', undefined],
])('%o', (json, title, hint, button, step) => {
  const view = consultationView(consultation(json))
  expect([view.title, view.hint, view.button?.text, view.button?.step]).toEqual([title, hint, button, step])
})

test('what the doctor wrote after a call comes before another consultation', () => {
  const hasMessage = true
  expect(consultationView(consultation({ ...call, state: '4' }), hasMessage)).toMatchObject({
    button: { text: '查看医生留言', step: 'message' },
    mayRate: true,
  })
  expect(consultationView(consultation({ ...text, state: '4', comment: 1 }), hasMessage)).toMatchObject({
    button: { step: 'chat' },
    mayRate: false,
  })
})

test.each([
  ['0', null, false],
  ['2', null, true],
  ['5', null, false],
  ['5', '2026-03-09 08:05:00', true],
])('in state %s with the payment date %s it is paid: %s', (state, pay_date, paid) => {
  expect(isPaid(consultation({ state, pay_date }).service)).toBe(paid)
})
