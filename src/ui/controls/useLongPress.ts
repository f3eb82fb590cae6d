import { type PointerEvent, useEffect, useRef } from 'react'

const LONG = 500
/** Fingers never lie quite still. */
const STILL = 10

/** Handlers for an element that reacts to a finger resting on it; the browser's own menu stays away. */
export function useLongPress(run: () => void) {
  const press = useRef<{ timer?: ReturnType<typeof setTimeout>; x: number; y: number }>({ x: 0, y: 0 })
  useEffect(() => () => clearTimeout(press.current.timer), [])
  const end = () => clearTimeout(press.current.timer)
  const reached = () => {
    swallowNextClick()
    run()
  }
  return {
    onPointerDown(event: PointerEvent) {
      end()
      // A second finger means zooming.
      if (event.isPrimary)
        press.current = { timer: setTimeout(reached, LONG), x: event.clientX, y: event.clientY }
    },
    onPointerMove(event: PointerEvent) {
      const { x, y } = press.current
      if (Math.hypot(event.clientX - x, event.clientY - y) > STILL) end()
    },
    onPointerUp: end,
    onPointerCancel: end,
    onContextMenu: (event: { preventDefault(): void }) => event.preventDefault(),
  }
}

/** Lifting the finger may count as a click on whatever has appeared beneath it. */
function swallowNextClick() {
  const swallow = (event: Event) => event.stopPropagation()
  addEventListener('click', swallow, { capture: true, once: true })
  addEventListener('pointerdown', () => removeEventListener('click', swallow, true), {
    capture: true,
    once: true,
  })
}
