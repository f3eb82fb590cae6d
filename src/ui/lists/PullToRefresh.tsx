import PullToRefreshGesture from 'antd-mobile/es/components/pull-to-refresh'
import { type CSSProperties, type ReactNode, useRef } from 'react'
import styles from './lists.module.css'

const texts = {
  pulling: '下拉刷新',
  canRelease: '松开开始刷新数据',
  refreshing: '刷新中…',
  complete: '刷新成功',
}

interface PullToRefreshProps {
  /** Answers whether it worked. */
  onRefresh: () => Promise<boolean>
  /** The colour that the content begins with, if it isn't the page's: it goes on behind what is pulled down. */
  topColor?: string
  children: ReactNode
}

/** Scrolling content that loads anew when pulled down. */
export function PullToRefresh({ onRefresh, topColor, children }: PullToRefreshProps) {
  const worked = useRef(true)
  const refresh = async () => {
    worked.current = await onRefresh()
  }
  return (
    <div className={styles.pullable} style={{ '--top-color': topColor } as CSSProperties}>
      <PullToRefreshGesture
        onRefresh={refresh}
        headHeight={60}
        completeDelay={600}
        renderText={(status) => (
          <span className={styles.pulled} aria-hidden>
            {status === 'complete' && !worked.current ? '刷新失败' : texts[status]}
          </span>
        )}
      >
        {children}
      </PullToRefreshGesture>
    </div>
  )
}
