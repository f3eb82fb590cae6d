import { ChevronRight } from 'lucide-react'
import { Avatar } from '../../ui/controls/Avatar'
import { phrases } from '../../ui/phrases'
import { knownText } from '../../ui/texts/knownText'
import styles from './ConsultationCard.module.css'
import { consultationStates } from './consultationStates'
import type { InquiryInfo } from './InquiryInfo'

interface ConsultationCardProps {
  order: InquiryInfo
  onOpen: () => void
  onRate: () => void
}

/** A consultation in a list. A tap opens it; the doctor of a completed one can be rated from here. */
export function ConsultationCard({ order, onOpen, onRate }: ConsultationCardProps) {
  const { state = '' } = order
  const doctor = knownText(order.doctor_name)
  const department = knownText(order.department)
  const kind = order.type === '1' ? '[图文问诊]' : '[电话问诊]'
  return (
    <li className={styles.card}>
      <button type="button" className={styles.open} onClick={onOpen}>
        <Avatar picture={order.avatar} size="48px" />
        <span className={styles.doctor}>
          <strong data-open={!doctor}>{doctor ?? '医生待定'}</strong>{' '}
          {department && <span>{phrases(department)}</span>}
        </span>
        <span className={styles.state} data-state={state}>
          {consultationStates[state] ?? '未知'}
        </span>
        <span className={styles.content}>{knownText(order.content)}</span>
      </button>
      <div className={styles.foot}>
        <p>
          {knownText(order.add_date)} <span>{kind}</span>{' '}
          {order.iskswenzhen === '1' && <span>[快速问诊]</span>}
        </p>
        {state === '4' &&
          (order.comment === '0' ? (
            <button type="button" className={styles.rate} onClick={onRate}>
              立即评价
              <ChevronRight size={16} aria-hidden />
            </button>
          ) : (
            <span>已评价</span>
          ))}
      </div>
    </li>
  )
}
