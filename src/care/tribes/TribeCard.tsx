import type { CSSProperties, ReactNode } from 'react'
import { Avatar } from '../../ui/controls/Avatar'
import { CountBadge } from '../../ui/controls/CountBadge'
import { DoctorBadge } from '../../ui/controls/DoctorBadge'
import { LabelChip } from '../../ui/controls/LabelChip'
import { phrases } from '../../ui/phrases'
import { doctorTitleLine } from './doctorTitleLine'
import styles from './TribeCard.module.css'
import type { TribeInfo } from './TribeInfo'

interface TribeCardProps {
  tribe: TribeInfo
  /** Follows the title. */
  beside?: ReactNode
  /** It's the operators' own, and no matter who leads it. */
  isOfficial?: boolean
  /** Above the introduction. */
  figures?: ReactNode
  /** Of the introduction, how many lines there are at most. */
  lines?: number
  /** Stands for the introduction, and for the name of a tag, where there's none. */
  noIntroduction?: string
  noName?: string
  /** Below the tags. */
  children?: ReactNode
  onOpen: () => void
}

/** A tribe in a list, with who leads it. */
export function TribeCard({
  tribe,
  beside,
  isOfficial,
  figures,
  lines = 4,
  children,
  ...props
}: TribeCardProps) {
  const { title, doctor, tags, introduce, is_member, trend_count } = tribe
  const { bm, yy } = doctorTitleLine(isOfficial ? undefined : doctor)
  return (
    <button type="button" className={styles.card} onClick={props.onOpen}>
      <span className={styles.head}>
        <span className={styles.portrait}>
          <Avatar picture={doctor?.users?.avatar} small size="1.6rem" />
          {doctor?.users && <DoctorBadge user={doctor.users} doctor={doctor} />}
          {is_member === 1 && <CountBadge count={trend_count} />}
        </span>
        <span className={styles.who}>
          <span className={styles.name}>
            <strong>{title}</strong>
            {isOfficial && <LabelChip title="官方" />}
            {beside}
          </span>
          {bm && <span>{phrases(bm)}</span>}
          {yy && <span>{yy}</span>}
        </span>
      </span>
      {figures}
      <span className={styles.introduction} style={{ '--lines': lines } as CSSProperties}>
        部落介绍: {introduce ?? props.noIntroduction}
      </span>
      <span className={styles.below}>
        {tags.length > 0 && (
          <span className={styles.tags}>
            {tags.map(({ tribeTags }, at) => (
              <LabelChip key={at} title={tribeTags?.name ?? props.noName} />
            ))}
          </span>
        )}
        {children}
      </span>
    </button>
  )
}
