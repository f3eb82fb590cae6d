import { type PointerEvent, useEffect } from 'react'
import { onVisibilityChange } from '../../platform/visibility'
import type { BaseModel } from '../../ui/BaseModel'

interface Held extends BaseModel {
  press(y: number): unknown
  move?(y: number): unknown
  release(): unknown
  /** The phone has taken the finger away, for a call or a question. */
  interrupt(): unknown
}

/** Handlers for a button that does something for as long as a finger is down, wherever that goes meanwhile. */
export function useHold(held: Held) {
  useEffect(() => {
    const stop = onVisibilityChange((hidden) => hidden && held.interrupt())
    return () => {
      stop()
      held.dispose()
    }
  }, [held])
  return {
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
}
