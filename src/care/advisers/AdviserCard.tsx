import { Star, UserRound } from 'lucide-react'
import { decimalText } from '../../ui/texts/decimalText'
import { TribeCard } from '../tribes/TribeCard'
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
  const isMember = tribe.is_member === 1
  return (
    <TribeCard
      tribe={tribe}
      list="advisers"
      figures={
        <span className={styles.figures}>
          <span className={styles.figure} data-tone="green">
            <UserRound size={14} aria-hidden /> 已服务 {tribe.service_times} 人
          </span>
          <span className={styles.figure} data-tone="orange">
            <Star size={14} aria-hidden /> 综合评分 {decimalText(tribe.service_score)}
          </span>
        </span>
      }
      onOpen={onOpen}
    >
      {found && items.map((item) => <Offer key={item.id} item={item} withAmount />)}
      {!found && isMember && <span className={styles.talk}>向Ta咨询</span>}
      {!found && !isMember && items[0] && <Offer item={items[0]} />}
    </TribeCard>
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
