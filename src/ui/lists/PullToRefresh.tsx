import PullToRefreshGesture from 'antd-mobile/es/components/pull-to-refresh'
import { type ReactNode, useRef } from 'react'
import styles from './lists.module.css'

const texts = {
  pulling: '下拉刷新',
  canRelease: '松开开始刷新数据',
  refreshing: '刷新中…',
  complete: '刷新成功',
}

/** Scrolling content that loads anew when pulled down. `onRefresh` answers whether that worked. */
export function PullToRefresh({
  onRefresh,
  children,
}: {
  onRefresh: () => Promise<boolean>
  children: ReactNode
}) {
  const worked = useRef(true)
  const refresh = async () => {
    worked.current = await onRefresh()
  }
  return (
    <div className={styles.scroller}>
      <PullToRefreshGesture
        onRefresh={refresh}
        headHeight={60}
        completeDelay={600}
        renderText={(status) => (status === 'complete' && !worked.current ? '刷新失败' : texts[status])}
      >
        {children}
      </PullToRefreshGesture>
    </div>
  )
}
