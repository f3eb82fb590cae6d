/*
 * Draws a row of stars in one of two forms. Without `onChange` it is a labelled image; with it, a
 * slider that takes focus. Clicks, drags and arrow keys all end in `choose`, which keeps the
 * result between 1 and `count`, and the owner holds the value.
 */
import { Star } from 'lucide-react'
import type { MouseEvent } from 'react'
import styles from './StarRating.module.css'

interface StarRatingProps {
  value: number
  count?: number
  /** Width of a star in pixels. */
  size?: number
  spacing?: boolean
  /** Without it the stars only show the value. */
  onChange?: (value: number) => void
  label?: string
}

/** A level shown as stars, chosen by tapping a star or by dragging along them. */
export function StarRating(props: StarRatingProps) {
  const { value, count = 5, size = 16, spacing = true, onChange, label = '难度' } = props
  const style = { gap: spacing ? size / 2 : 0 }
  // A star is filled while its index, from 0, is below the value: 3 fills three, and 2.5 would
  // fill three as well.
  const stars = Array.from({ length: count }, (_, at) => (
    <Star key={at} size={size} strokeWidth={1.5} fill={at < value ? 'currentColor' : 'none'} aria-hidden />
  ))
  if (!onChange)
    return (
      <span className={styles.stars} style={style} role="img" aria-label={`${label} ${value}/${count}`}>
        {stars}
      </span>
    )

  const choose = (stars: number) => onChange(Math.min(count, Math.max(1, stars)))
  const chooseAt = (event: MouseEvent) => {
    const { left, width } = event.currentTarget.getBoundingClientRect()
    // With five stars on 100 pixels, a tap 41 pixels in gives 2.05, rounded up to 3. The very left
    // edge gives 0, which `choose` raises to 1.
    choose(Math.ceil(((event.clientX - left) / width) * count))
  }
  const steps: Record<string, number> = { ArrowRight: 1, ArrowUp: 1, ArrowLeft: -1, ArrowDown: -1 }
  return (
    <span
      className={styles.stars}
      style={style}
      role="slider"
      tabIndex={0}
      aria-label={label}
      aria-valuemin={1}
      aria-valuemax={count}
      aria-valuenow={value}
      onClick={chooseAt}
      onPointerMove={(event) => event.buttons > 0 && chooseAt(event)}
      onKeyDown={(event) => {
        const step = steps[event.key]
        // Other keys, such as Tab, keep what the browser does with them.
        if (!step) return
        event.preventDefault()
        choose(value + step)
      }}
    >
      {stars}
    </span>
  )
}
