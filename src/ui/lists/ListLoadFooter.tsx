import { useEffect, useRef } from 'react'
import styles from './lists.module.css'
import type { FooterState } from './PagedListModel'

const texts: Record<FooterState, string> = {
  idle: '上拉加载',
  loading: '加载中…',
  noMore: '没有更多数据了',
  failed: '加载失败',
}

interface ListLoadFooterProps {
  state: FooterState
  /** Shown in every state in place of the standard texts. */
  text?: string
  onLoadMore: () => void
}

/** Asks for the next page as soon as it comes into view; after a failure a tap tries again. */
export function ListLoadFooter({ state, text, onLoadMore }: ListLoadFooterProps) {
  const footer = useRef<HTMLButtonElement>(null)
  const loadMore = useRef(onLoadMore)
  loadMore.current = onLoadMore
  useEffect(() => {
    if (state !== 'idle' || !footer.current) return
    const watcher = new IntersectionObserver(([entry]) => entry?.isIntersecting && loadMore.current())
    watcher.observe(footer.current)
    return () => watcher.disconnect()
  }, [state])
  return (
    <button ref={footer} type="button" className={styles.footer} onClick={onLoadMore}>
      {text ?? texts[state]}
    </button>
  )
}
