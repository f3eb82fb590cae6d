import type { CSSProperties, ReactNode } from 'react'
import { Avatar } from '../../ui/controls/Avatar'
import { CountBadge } from '../../ui/controls/CountBadge'
import { DoctorBadge } from '../../ui/controls/DoctorBadge'
import { LabelChip } from '../../ui/controls/LabelChip'
import { phrases } from '../../ui/phrases'
import { doctorTitleLine } from './doctorTitleLine'
import styles from './TribeCard.module.css'
import type { TribeInfo } from './TribeInfo'

/** What differs between the lists that show tribes. */
const lists = {
  /** Of an official tribe it doesn't matter who leads it. */
  advisers: { marksOfficial: true, lines: 4, noIntroduction: '', noTagName: '？' },
  recommended: { marksOfficial: false, lines: 4, noIntroduction: '测试介绍', noTagName: '你的名字？' },
  found: { marksOfficial: false, lines: 3, noIntroduction: '', noTagName: '你的名字？' },
}

interface TribeCardProps {
  tribe: TribeInfo
  list: keyof typeof lists
  /** Follows the title. */
  mark?: string
  /** Above the introduction. */
  figures?: ReactNode
  /** Below the tags. */
  children?: ReactNode
  onOpen: () => void
}

/** A tribe in a list, with who leads it. */
export function TribeCard({ tribe, list, mark, figures, children, onOpen }: TribeCardProps) {
  const { title, doctor, tags, introduce, is_member, trend_count } = tribe
  const { marksOfficial, lines, noIntroduction, noTagName } = lists[list]
  const isOfficial = marksOfficial && tribe.is_official === 1
  const { bm, yy } = doctorTitleLine(isOfficial ? undefined : doctor)
  return (
    <button type="button" className={styles.card} onClick={onOpen}>
      <span className={styles.head}>
        <span className={styles.portrait}>
          <Avatar picture={doctor?.users?.avatar} small size="1.6rem" />
          {doctor?.users && <DoctorBadge user={doctor.users} doctor={doctor} />}
          {is_member === 1 && <CountBadge count={trend_count} />}
        </span>
        <span className={styles.who}>
          <span className={styles.name}>
            <strong>{phrases(title)}</strong>
            {isOfficial && <LabelChip title="官方" />}
            {mark && <LabelChip title={mark} />}
          </span>
          {bm && <span>{phrases(bm)}</span>}
          {yy && <span>{yy}</span>}
        </span>
      </span>
      {figures}
      <span className={styles.introduction} style={{ '--lines': lines } as CSSProperties}>
        部落介绍: {introduce ?? noIntroduction}
      </span>
      <span className={styles.below}>
        {tags.length > 0 && (
          <span className={styles.tags}>
            {tags.map(({ tribeTags }, at) => (
              <LabelChip key={at} title={tribeTags?.name ?? noTagName} />
            ))}
          </span>
        )}
        {children}
      </span>
    </button>
  )
}
