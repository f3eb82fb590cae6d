/*
 * Wraps a row so that swiping uncovers a single red button on its right. Tapping that calls
 * `onDelete`; the row itself stays until the owner stops rendering it.
 */
import SwipeAction from 'antd-mobile/es/components/swipe-action'
import { Trash2 } from 'lucide-react'
import type { ReactNode } from 'react'
import styles from './SwipeDeleteAction.module.css'

const look = (
  <span className={styles.delete}>
    <Trash2 size={16} aria-hidden />
    删除
  </span>
)

/** A row that can be swiped aside to delete it. */
export function SwipeDeleteAction({ onDelete, children }: { onDelete: () => void; children: ReactNode }) {
  return (
    <SwipeAction
      className={styles.row}
      rightActions={[{ key: 'delete', text: look, color: 'var(--delete-red)', onClick: onDelete }]}
    >
      {children}
    </SwipeAction>
  )
}
