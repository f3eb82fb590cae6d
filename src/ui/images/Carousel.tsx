import Swiper from 'antd-mobile/es/components/swiper'
import { type ReactElement, useEffect, useRef, useState } from 'react'
import styles from './Carousel.module.css'

/** From one slide to the next. */
const EACH = 5000

/**
 * Slides that follow each other by themselves, or by a swipe. They rest while nobody can see them, and for people who want
 * less motion.
 */
export function Carousel({ label, children }: { label: string; children: readonly ReactElement[] }) {
  const box = useRef<HTMLElement>(null)
  const [inView, setInView] = useState(false)
  useEffect(() => {
    const watcher = new IntersectionObserver((moments) => setInView(moments.at(-1)!.isIntersecting))
    watcher.observe(box.current!)
    return () => watcher.disconnect()
  }, [])
  const several = children.length > 1
  const calm = matchMedia('(prefers-reduced-motion: reduce)').matches
  return (
    <section ref={box} aria-label={label}>
      <Swiper
        loop
        autoplay={several && inView && !calm}
        autoplayInterval={EACH}
        allowTouchMove={several}
        indicator={several ? undefined : false}
        indicatorProps={{ className: styles.dots }}
      >
        {children.map((slide, at) => (
          <Swiper.Item key={at}>{slide}</Swiper.Item>
        ))}
      </Swiper>
    </section>
  )
}
