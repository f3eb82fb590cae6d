import { HeartPulse } from 'lucide-react'
import type { TribeServiceItem } from '../../care'
import { decimalText } from '../../ui/texts/decimalText'
import styles from './ServiceCard.module.css'

/** Something that the author of an item sells as an adviser. */
export function ServiceCard({ item, onOpen }: { item: TribeServiceItem; onOpen: () => void }) {
  return (
    <button type="button" className={styles.service} onClick={onOpen}>
      <HeartPulse size={32} strokeWidth={1.5} aria-hidden />
      <span className={styles.texts}>
        <span className={styles.title}>
          <strong>{item.title}</strong> <b>￥{decimalText(item.price)}</b>
        </span>
        <span>健康风险早知道</span>
      </span>
    </button>
  )
}
