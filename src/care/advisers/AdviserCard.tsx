import { Star, UserRound } from 'lucide-react'
import { Avatar } from '../../ui/controls/Avatar'
import { CountBadge } from '../../ui/controls/CountBadge'
import { DoctorBadge } from '../../ui/controls/DoctorBadge'
import { LabelChip } from '../../ui/controls/LabelChip'
import { decimalText } from '../../ui/decimalText'
import { doctorTitleLine } from '../tribes/doctorTitleLine'
import type { TribeInfo } from '../tribes/TribeInfo'
import type { TribeServiceItem } from '../tribes/TribeServiceItem'
import styles from './AdviserCard.module.css'

interface AdviserCardProps {
  tribe: TribeInfo
  items: readonly TribeServiceItem[]
  /** What a search has found names all that is sold; else a card offers a talk, or the first thing for sale. */
  found?: boolean
  onOpen: () => void
}

/** An adviser in a list. */
export function AdviserCard({ tribe, items, found, onOpen }: AdviserCardProps) {
  const { doctor, tags } = tribe
  const isOfficial = tribe.is_official === 1
  const isMember = tribe.is_member === 1
  const { bm, yy } = doctorTitleLine(isOfficial ? undefined : doctor)
  return (
    <button type="button" className={styles.card} onClick={onOpen}>
      <span className={styles.head}>
        <span className={styles.portrait}>
          <Avatar picture={doctor?.users?.avatar} small size="1.6rem" />
          {doctor?.users && <DoctorBadge user={doctor.users} doctor={doctor} />}
          {isMember && <CountBadge count={tribe.trend_count} />}
        </span>
        <span className={styles.who}>
          <span className={styles.name}>
            <strong>{tribe.title}</strong>
            {isOfficial && <LabelChip title="官方" />}
          </span>
          <span>{bm}</span>
          <span>{yy}</span>
        </span>
      </span>
      <span className={styles.figures}>
        <span className={styles.figure} data-tone="green">
          <UserRound size={14} aria-hidden /> 已服务 {tribe.service_times} 人
        </span>
        <span className={styles.figure} data-tone="orange">
          <Star size={14} aria-hidden /> 综合评分 {decimalText(tribe.service_score)}
        </span>
      </span>
      <span className={styles.introduction}>部落介绍: {tribe.introduce}</span>
      <span className={styles.below}>
        {tags.length > 0 && (
          <span className={styles.tags}>
            {tags.map(({ tribeTags }, at) => (
              <LabelChip key={at} title={tribeTags?.name ?? '？'} />
            ))}
          </span>
        )}
        {found && items.map((item) => <Offer key={item.id} item={item} withAmount />)}
        {!found && isMember && <span className={styles.talk}>向Ta咨询</span>}
        {!found && !isMember && items[0] && <Offer item={items[0]} />}
      </span>
    </button>
  )
}

function Offer({ item, withAmount }: { item: TribeServiceItem; withAmount?: boolean }) {
  const { title, total_int, total_int_unit = '', price } = item
  return (
    <span className={styles.offer}>
      <span>
        {title} {withAmount && `${total_int}${total_int_unit}`}
      </span>
      <b>￥{decimalText(price)}</b>
    </span>
  )
}
