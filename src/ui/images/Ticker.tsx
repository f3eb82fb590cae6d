import { useEffect, useRef, useState } from 'react'
import { phrases } from '../phrases'
import styles from './Ticker.module.css'
import { useInView } from './useInView'

/** From one line to the next. */
const EACH = 4000

/** Short lines, such as who has won, that move up one after another. Fewer than two show nothing. */
export function Ticker({ label, lines }: { label: string; lines: readonly string[] }) {
  const box = useRef<HTMLElement>(null)
  const inView = useInView(box)
  const [turn, setTurn] = useState(0)
  const count = lines.length
  useEffect(() => {
    if (!inView || count < 2) return undefined
    const timer = setInterval(() => setTurn((last) => last + 1), EACH)
    return () => clearInterval(timer)
  }, [inView, count])

  const now = turn % count
  const last = turn > 0 ? (turn - 1) % count : undefined
  return (
    <section ref={box} className={styles.ticker} aria-label={label}>
      {count > 1 &&
        lines.map((line, at) => (
          <p
            key={at}
            data-place={at === now ? 'now' : at === last ? 'last' : undefined}
            data-turning={turn > 0}
          >
            {phrases(line)}
          </p>
        ))}
    </section>
  )
}
