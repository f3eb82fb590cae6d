import { MessageSquareText, Phone } from 'lucide-react'
import { openPage } from '../../navigation/navigator'
import { hideKeyboard } from '../../platform/hideKeyboard'
import type { DoctorProfile } from '../../session/records/DoctorProfile'
import { Avatar } from '../../ui/controls/Avatar'
import { knownText } from '../../ui/texts/knownText'
import { DoctorDetailPage } from '../pages'
import styles from './DoctorCard.module.css'
import { DoctorTitle, StoppedMark } from './DoctorTitle'
import { figureText } from './figureText'

/** A doctor in a list. A tap opens their page. */
export function DoctorCard({ doctor }: { doctor: DoctorProfile }) {
  const open = () => {
    hideKeyboard()
    openPage(DoctorDetailPage, { doctor })
  }
  return (
    <button type="button" className={styles.card} onClick={open}>
      <span className={styles.head}>
        <Avatar picture={doctor.avatar} size="64px" radius="10px" />
        <DoctorTitle doctor={doctor} />
        <StoppedMark doctor={doctor} />
      </span>
      <span className={styles.figures}>
        <span>
          问诊人次: <b>{figureText(doctor.jiezhennum)}</b>
        </span>
        <span>
          好评率: <b>{figureText(doctor.positiveRate, '%')}</b>
        </span>
      </span>
      <span className={styles.skills}>擅长:{knownText(doctor.goodAt)}</span>
      <span className={styles.prices}>
        <span>
          <MessageSquareText size={16} aria-hidden /> 图文问诊 <b>￥{figureText(doctor.Consultationfees1)}</b>
        </span>
        <span>
          <Phone size={16} aria-hidden /> 电话问诊 <b>￥{figureText(doctor.Consultationfees2)}</b>
        </span>
      </span>
    </button>
  )
}
