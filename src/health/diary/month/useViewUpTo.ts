import { useCallback } from 'react'

/**
 * A `ref` for a month that scrolls sideways: it opens with what was recorded last at its right end, and does so again when
 * the screen is turned. `share` is how much of the month lies before that end.
 */
export const useViewUpTo = (share: number) =>
  useCallback(
    (month: HTMLElement | null) => {
      if (!month) return undefined
      const observer = new ResizeObserver(() => {
        month.scrollLeft = share * month.scrollWidth - month.clientWidth
      })
      observer.observe(month)
      return () => observer.disconnect()
    },
    [share],
  )
