import { useLayoutEffect, useRef } from 'react'
import { TabTitles, type TabTitlesProps } from '../controls/SwipeTabs'
import styles from './lists.module.css'

/**
 * Ends the header of a `PagedList` that shows one of several models: the header scrolls away, the titles stay. A list that's
 * chosen further down begins below them.
 */
export function StickyTabs(props: TabTitlesProps) {
  const top = useRef<HTMLDivElement>(null)
  const shown = useRef(props.index)
  useLayoutEffect(() => {
    if (shown.current === props.index) return
    shown.current = props.index
    const place = top.current!
    const scroller = place.closest(`.${styles.scroller}`)!
    const passed = scroller.getBoundingClientRect().top - place.getBoundingClientRect().top
    if (passed > 0) scroller.scrollTop -= passed
  }, [props.index])
  return (
    <>
      <div ref={top} />
      <div className={styles.sticky}>
        <TabTitles {...props} />
      </div>
    </>
  )
}
