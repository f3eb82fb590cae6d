import { Opinion } from '../Opinion'
import { commentLevelText, type DoctorComment } from './DoctorComment'
import styles from './DoctorCommentRow.module.css'

export function DoctorCommentRow({ comment }: { comment: DoctorComment }) {
  const { nickname, avatar, content, date, level_wz } = comment
  const level = commentLevelText(level_wz)
  return (
    <Opinion name={nickname} avatar={avatar} content={content}>
      <p className={styles.details}>
        {date && <span>{date}</span>}
        {level && <span>{level}</span>}
      </p>
    </Opinion>
  )
}
