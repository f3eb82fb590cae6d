import styles from './lists.module.css'
import type { FooterState } from './PagedListModel'
import { whenNear } from './whenNear'

const texts: Record<FooterState, string> = {
  idle: '上拉加载',
  loading: '加载中…',
  noMore: '没有更多数据了',
  failed: '加载失败，点击重试',
}

interface ListLoadFooterProps {
  state: FooterState
  onLoadMore: () => void
}

/** Asks for the next page as soon as it comes into view; after a failure a tap tries again. */
export function ListLoadFooter({ state, onLoadMore }: ListLoadFooterProps) {
  return (
    <button
      ref={state === 'idle' ? whenNear(onLoadMore) : undefined}
      type="button"
      className={styles.footer}
      disabled={state === 'loading' || state === 'noMore'}
      onClick={onLoadMore}
    >
      {texts[state]}
    </button>
  )
}
