import Swiper, { type SwiperRef } from 'antd-mobile/es/components/swiper'
import { Children, type ReactNode, useEffect, useRef } from 'react'
import styles from './SwipeTabs.module.css'

export interface TabTitlesProps {
  titles: readonly string[]
  index: number
  onChange: (index: number) => void
}

/** Chooses among pages that take turns. Titles for which there's no room can be swiped into view. */
export function TabTitles({ titles, index, onChange }: TabTitlesProps) {
  const bar = useRef<HTMLDivElement>(null)

  useEffect(() => {
    const titleBar = bar.current!
    const title = titleBar.children[index] as HTMLElement
    titleBar.scrollTo({ left: title.offsetLeft - (titleBar.clientWidth - title.offsetWidth) / 2 })
  }, [index])

  return (
    <div className={styles.titles} role="tablist" ref={bar}>
      {titles.map((title, at) => (
        <button key={at} type="button" role="tab" aria-selected={at === index} onClick={() => onChange(at)}>
          {title}
        </button>
      ))}
    </div>
  )
}

interface SwipeTabsProps extends TabTitlesProps {
  /** Stands beside the titles, as a button that concerns the chosen page. */
  beside?: ReactNode
  /** One page for each title; or a single one, which changes with the title by itself and can't be swiped. */
  children: ReactNode
}

/**
 * Titles above pages that can be swiped as well. They fill the room left in a page with `ownScroll`, and each page scrolls by
 * itself.
 */
export function SwipeTabs({ titles, index, onChange, beside, children }: SwipeTabsProps) {
  const swiper = useRef<SwiperRef>(null)
  const pages = Children.toArray(children)

  useEffect(() => swiper.current?.swipeTo(index), [index])

  const panel = (at: number, content: ReactNode) => (
    <div className={styles.page} role="tabpanel" aria-label={titles[at]} inert={at !== index}>
      {content}
    </div>
  )
  return (
    <div className={styles.tabs}>
      <div className={styles.bar}>
        <TabTitles titles={titles} index={index} onChange={onChange} />
        {beside}
      </div>
      {pages.length > 1 ? (
        <div className={styles.pages}>
          <Swiper
            ref={swiper}
            className={styles.swiper}
            defaultIndex={index}
            indicator={false}
            onIndexChange={(at, { source }) => source === 'swipe' && at !== index && onChange(at)}
          >
            {pages.map((page, at) => (
              <Swiper.Item key={at}>{panel(at, page)}</Swiper.Item>
            ))}
          </Swiper>
        </div>
      ) : (
        <div className={styles.pages}>{panel(index, pages)}</div>
      )}
    </div>
  )
}
