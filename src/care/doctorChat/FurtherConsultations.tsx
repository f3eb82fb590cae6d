import { MessageSquareText, Phone } from 'lucide-react'
import type { DoctorProfile } from '../../session/records/DoctorProfile'
import { bothTypes, type ConsultationType, consultationTypes, isOffered } from '../doctors/consultationTypes'
import { figureText } from '../doctors/figureText'
import styles from './FurtherConsultations.module.css'

const offers = {
  1: { icon: <MessageSquareText size={22} />, terms: '24小时不限次' },
  2: { icon: <Phone size={22} />, terms: '最长15分钟' },
} as const

interface FurtherConsultationsProps {
  doctor: DoctorProfile
  onChoose: (type: ConsultationType) => void
}

/** How to go on with the same doctor once a consultation is over. */
export function FurtherConsultations({ doctor, onChoose }: FurtherConsultationsProps) {
  return (
    <section className={styles.choices}>
      <h2>您可选择以下服务继续和医生交流</h2>
      {bothTypes.map((type) => {
        const { name, fee } = consultationTypes[type]
        const { icon, terms } = offers[type]
        return (
          <div key={type} className={styles.choice}>
            <span className={styles.icon} aria-hidden>
              {icon}
            </span>
            <p>
              {name}
              <span>
                {terms}/<span>￥{figureText(doctor[fee])}元</span>
              </span>
            </p>
            <button
              type="button"
              data-offered={isOffered(type, doctor)}
              aria-label={`去咨询 ${name}`}
              onClick={() => onChoose(type)}
            >
              去咨询
            </button>
          </div>
        )
      })}
    </section>
  )
}
