import { useEffect, useLayoutEffect, useRef } from 'react'

/** After a pause the game goes on where it stood, not where it would have been by now. */
const LONGEST_FRAME = 100

/**
 * Calls `draw` once a frame, with the milliseconds since the one before and the time of the clock. It moves what lies in
 * the scene by hand: React would take too long.
 */
export function useFrames(draw: (elapsed: number, now: number) => void, isOn: boolean) {
  const latest = useRef(draw)
  useEffect(() => {
    latest.current = draw
  })
  // It ends with what it draws, not a frame later.
  useLayoutEffect(() => {
    if (!isOn) return
    let before = performance.now()
    let frame = requestAnimationFrame(function next(now) {
      latest.current(Math.min(LONGEST_FRAME, Math.max(0, now - before)), now)
      before = now
      frame = requestAnimationFrame(next)
    })
    return () => cancelAnimationFrame(frame)
  }, [isOn])
}
