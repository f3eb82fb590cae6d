import { Children, type ReactNode, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { TabTitles, type TabTitlesProps } from '../controls/SwipeTabs'
import styles from './lists.module.css'
import { PullToRefresh } from './PullToRefresh'

interface PagedTabsProps extends TabTitlesProps {
  /** Scrolls away above the titles, which stay. */
  header: ReactNode
  /** See `PullToRefresh`. */
  topColor?: string
  onRefresh: () => Promise<boolean>
  /** Stands above the lists at the lower right. `toTop` is the way back while the header is out of view. */
  floating?: (toTop?: () => void) => ReactNode
  /** A `PagedItems` for each title, or whatever else is to stand there. */
  children: ReactNode
}

const scrollerOf = (element: Element) => element.closest(`.${styles.scroller}`)!

/** How far the lists have been scrolled beyond their beginning. */
const passedIn = (lists: Element) =>
  scrollerOf(lists).getBoundingClientRect().top - lists.getBoundingClientRect().top

/** Lists that take turns below one header. Each of them keeps its place. */
export function PagedTabs(props: PagedTabsProps) {
  const { titles, index, onChange, header, topColor, onRefresh, floating, children } = props
  const lists = useRef<HTMLDivElement>(null)
  /** How far the user has scrolled into each. */
  const places = useRef<number[]>([])
  const [isPast, setIsPast] = useState(false)
  const [seen, setSeen] = useState([index])
  if (!seen.includes(index)) setSeen([...seen, index])

  const choose = (at: number) => {
    places.current[index] = Math.max(0, passedIn(lists.current!))
    onChange(at)
  }

  useLayoutEffect(() => {
    // Nothing has been left yet: the page needn't be measured while it appears.
    if (places.current.length === 0) return
    const place = places.current[index] ?? 0
    // As long as the header is in view, a list that hasn't been scrolled yet leaves it there.
    const passed = passedIn(lists.current!)
    if (passed > 0 || place > 0) scrollerOf(lists.current!).scrollTop += place - passed
  }, [index])

  const hasFloating = floating !== undefined
  useEffect(() => {
    if (!hasFloating) return
    const watcher = new IntersectionObserver(
      (moments) => setIsPast(moments.at(-1)!.boundingClientRect.top < moments.at(-1)!.rootBounds!.top),
      { root: scrollerOf(lists.current!), rootMargin: '-1px 0px 0px', threshold: [0, 1] },
    )
    watcher.observe(lists.current!.firstElementChild!)
    return () => watcher.disconnect()
  }, [hasFloating])

  const toTop = () => {
    places.current = []
    scrollerOf(lists.current!).scrollTo({ top: 0 })
  }
  return (
    <div className={styles.frame}>
      <PullToRefresh topColor={topColor} onRefresh={onRefresh}>
        {header}
        <div ref={lists} className={styles.lists}>
          <div />
          <div className={styles.sticky}>
            <TabTitles titles={titles} index={index} onChange={choose} />
          </div>
          {Children.toArray(children).map((list, at) => (
            <div
              key={at}
              className={styles.list}
              role="tabpanel"
              aria-label={titles[at]}
              hidden={at !== index}
            >
              {seen.includes(at) && list}
            </div>
          ))}
        </div>
      </PullToRefresh>
      {floating && <div className={styles.floating}>{floating(isPast ? toTop : undefined)}</div>}
    </div>
  )
}
