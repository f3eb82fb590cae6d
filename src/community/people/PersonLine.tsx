import type { ReactNode } from 'react'
import type { DoctorProfile } from '../../session/records/DoctorProfile'
import { Avatar } from '../../ui/controls/Avatar'
import { DoctorBadge } from '../../ui/controls/DoctorBadge'
import { phrases } from '../../ui/phrases'
import styles from './PersonLine.module.css'

interface PersonLineProps {
  user: { avatar?: string; c_role?: string; role_sub?: number; doctor?: DoctorProfile }
  name: string
  /** Answers somebody above, and has a smaller portrait. */
  isAnswer?: boolean
  /** Follows the name: marks, a doctor's position. */
  beside?: ReactNode
  below?: string
  /** Buttons at the end of the line. */
  end?: ReactNode
  /** What a tap on who it is does. */
  onOpen?: () => void
  /** It does nothing, not even what the card beneath would do. */
  disabled?: boolean
}

/** Who wrote, liked or said something. */
export function PersonLine({ user, name, isAnswer, beside, below, end, onOpen, disabled }: PersonLineProps) {
  const who = (
    <>
      <span className={styles.portrait} data-answer={isAnswer}>
        <Avatar picture={user.avatar} small size="0.8rem" />
        <DoctorBadge user={user} doctor={user.doctor} />
      </span>
      <span className={styles.texts}>
        <span className={styles.name}>
          <strong>{name}</strong>
          {beside}
        </span>
        {below && <span className={styles.below}>{phrases(below)}</span>}
      </span>
    </>
  )
  return (
    <div className={styles.line}>
      {onOpen ? (
        <button type="button" className={styles.who} disabled={disabled} onClick={onOpen}>
          {who}
        </button>
      ) : (
        <div className={styles.who}>{who}</div>
      )}
      {end}
    </div>
  )
}
