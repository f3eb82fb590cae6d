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

/** How far what follows the header goes beyond the upper edge; less than 0 while the header is in view. */
const passedBelow = (header: Element) =>
  scrollerOf(header).getBoundingClientRect().top - header.getBoundingClientRect().bottom

/** Lists that take turns below one header. Each of them keeps its place. */
export function PagedTabs(props: PagedTabsProps) {
  const { titles, index, onChange, header, topColor, onRefresh, floating, children } = props
  const above = useRef<HTMLDivElement>(null)
  /** How far the user has scrolled into each. */
  const places = useRef<number[]>([])
  const [isPast, setIsPast] = useState(false)
  const [seen, setSeen] = useState([index])
  if (!seen.includes(index)) setSeen([...seen, index])

  const choose = (at: number) => {
    places.current[index] = Math.max(0, passedBelow(above.current!))
    onChange(at)
  }
  useLayoutEffect(() => {
    // Nothing has been left yet: the page needn't be measured while it appears.
    if (places.current.length === 0) return
    const place = places.current[index] ?? 0
    // As long as the header is in view, a list that hasn't been scrolled yet leaves it there.
    const passed = passedBelow(above.current!)
    if (passed > 0 || place > 0) scrollerOf(above.current!).scrollTop += place - passed
  }, [index])

  useEffect(() => {
    const root = scrollerOf(above.current!)
    // What only touches the edge counts as in view.
    const watcher = new IntersectionObserver((moments) => setIsPast(!moments.at(-1)!.isIntersecting), {
      root,
      rootMargin: '-1px 0px 0px',
    })
    watcher.observe(above.current!)
    return () => watcher.disconnect()
  }, [])

  const toTop = () => {
    places.current = []
    scrollerOf(above.current!).scrollTo({ top: 0 })
  }
  return (
    <div className={styles.frame}>
      <PullToRefresh topColor={topColor} onRefresh={onRefresh}>
        <div ref={above} className={styles.above}>
          {header}
        </div>
        <div className={styles.lists}>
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
