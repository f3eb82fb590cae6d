import Swiper from 'antd-mobile/es/components/swiper'
import { type ReactElement, useRef } from 'react'
import styles from './Carousel.module.css'
import { useInView } from './useInView'

/** From one slide to the next. */
const EACH = 5000

interface CarouselProps {
  label: string
  /** The user turns the slides, and reads which one of how many it is. */
  isCounted?: boolean
  children: readonly ReactElement[]
}

/**
 * Slides that follow each other by themselves, or by a swipe. They rest while nobody can see them, and for people who want
 * less motion. Single lines of text are a `Ticker`.
 */
export function Carousel({ label, isCounted, children }: CarouselProps) {
  const box = useRef<HTMLElement>(null)
  const inView = useInView(box)
  const several = children.length > 1
  const calm = matchMedia('(prefers-reduced-motion: reduce)').matches
  return (
    <section ref={box} aria-label={label}>
      <Swiper
        loop={!isCounted}
        autoplay={several && inView && !calm && !isCounted}
        autoplayInterval={EACH}
        allowTouchMove={several}
        indicator={isCounted ? countOf : several ? undefined : false}
        indicatorProps={{ className: styles.dots }}
      >
        {children.map((slide, at) => (
          <Swiper.Item key={at}>{slide}</Swiper.Item>
        ))}
      </Swiper>
    </section>
  )
}

const countOf = (total: number, current: number) => (
  <span className={styles.count}>
    {current + 1} / {total}
  </span>
)
