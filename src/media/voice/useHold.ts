import { type PointerEvent, useEffect, useRef, useState } from 'react'
import { onVisibilityChange } from '../../platform/visibility'
import type { BaseModel } from '../../ui/BaseModel'
import { useModel } from '../../ui/useModel'

interface Held extends BaseModel {
  press(y: number): unknown
  move?(y: number): unknown
  release(): unknown
  /** The phone has taken the finger away, for a call or a question. */
  interrupt(): unknown
}

/**
 * Makes what listens for as long as a finger is on a button, wherever that goes meanwhile, and the handlers of that button.
 * `onSaid` gets what was said.
 */
export function useHold<Said, H extends Held>(
  make: (tell: (said: Said) => void) => H,
  onSaid: (said: Said) => void,
) {
  const latest = useRef(onSaid)
  useEffect(() => {
    latest.current = onSaid
  })
  const [held] = useState(() => make((said) => latest.current(said)))
  useEffect(() => {
    const stop = onVisibilityChange((hidden) => hidden && held.interrupt())
    return () => {
      stop()
      held.dispose()
    }
  }, [held])
  const handlers = {
    onPointerDown(event: PointerEvent) {
      if (!event.isPrimary || event.button !== 0) return
      event.currentTarget.setPointerCapture(event.pointerId)
      held.press(event.clientY)
    },
    onPointerMove: (event: PointerEvent) => held.move?.(event.clientY),
    onPointerUp: () => held.release(),
    onPointerCancel: () => held.interrupt(),
    onContextMenu: (event: { preventDefault(): void }) => event.preventDefault(),
  }
  return { held: useModel(held), handlers }
}
