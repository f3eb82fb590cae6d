import { Avatar } from '../../ui/controls/Avatar'
import { commentLevelText, type DoctorComment } from './DoctorComment'
import styles from './DoctorCommentRow.module.css'

export function DoctorCommentRow({ comment }: { comment: DoctorComment }) {
  const level = commentLevelText(comment.level_wz)
  return (
    <article className={styles.comment}>
      <Avatar picture={comment.avatar} size="40px" />
      <div className={styles.author}>
        <h3>{comment.nickname}</h3>
        <p>
          {comment.date && <span>{comment.date}</span>}
          {level && <span>{level}</span>}
        </p>
      </div>
      {comment.content && <p className={styles.content}>{comment.content}</p>}
    </article>
  )
}
