import { knownText } from '../../ui/texts/knownText'
import type { Consultation } from './Consultation'
import type { ServiceOrder } from './ServiceOrder'

/** Where the main button of a consultation leads. */
export type NextStep = 'pay' | 'chat' | 'message' | 'doctor'

interface ConsultationView {
  title: string
  hint?: string
  /** Without a step it only says what comes next. */
  button?: { text: string; step?: NextStep }
  /** The patient waits for the doctor, who can come at any moment. */
  awaitsDoctor?: boolean
  mayRate?: boolean
  mayCancel?: boolean
}

/** What the page of a consultation says and offers. `hasMessage`: the doctor has written something after a call. */
export function consultationView({ order, service }: Consultation, hasMessage = false): ConsultationView {
  const isCall = service.type === '2'
  switch (service.state) {
    case '0':
      return {
        title: '订单待支付',
        hint: `请在${knownText(order.endtime) ?? ''}内完成支付，超时订单自动取消`,
        button: { text: '去支付', step: 'pay' },
        mayCancel: true,
      }
    case '1':
      return { title: '订单待接诊', hint: '已通知医生尽快接诊，请耐心等待', awaitsDoctor: true }
    case '2':
      return {
        title: '订单服务问诊中',
        button: isCall ? { text: '等待医生电话' } : { text: '进入问诊', step: 'chat' },
        awaitsDoctor: isCall,
      }
    case '4':
      return {
        title: '订单已完成',
        button:
          isCall && hasMessage
            ? { text: '查看医生留言', step: 'message' }
            : { text: '联系医生复诊', step: isCall ? 'doctor' : 'chat' },
        mayRate: service.comment === '0',
      }
    case '5':
      return {
        title: '订单已取消',
        hint: whyCancelled(service),
        // A quick one can end before any doctor has taken it.
        button: knownText(service.doctorname) ? { text: '联系医生', step: 'doctor' } : undefined,
      }
    default:
      return { title: '订单状态未知' }
  }
}

/** A cancelled order may never have been paid: then it tells no payment and promises no money back. */
export const isPaid = ({ state, pay_date }: ServiceOrder) =>
  state !== '0' && (state !== '5' || knownText(pay_date) !== undefined)

function whyCancelled(service: ServiceOrder): string {
  const reason = knownText(service.reason)
  return [reason && `取消原因：${reason}`, isPaid(service) && '费用将于5个工作日内退回']
    .filter(Boolean)
    .join('，')
}
