import { Square, Volume2 } from 'lucide-react'
import { type CSSProperties, type PointerEvent, useRef, useState } from 'react'
import { useModel } from '../../ui/useModel'
import styles from './ReadAloudButton.module.css'
import type { ReadAloudModel } from './ReadAloudModel'

/** Fingers never lie quite still. */
const STILL = 10

interface ReadAloudButtonProps {
  model: ReadAloudModel
  onStart: () => void
}

/** Floats above a text. The user can drag it to where it hides nothing. */
export function ReadAloudButton({ model, onStart }: ReadAloudButtonProps) {
  const { isReading } = useModel(model)
  const [place, setPlace] = useState<{ x: number; y: number }>()
  const drag = useRef({ x: 0, y: 0, fromX: 0, fromY: 0, isMoving: false })

  const grip = ({ clientX, clientY, currentTarget, pointerId }: PointerEvent<HTMLElement>) => {
    currentTarget.setPointerCapture(pointerId)
    const { offsetLeft: fromX, offsetTop: fromY } = currentTarget
    drag.current = { x: clientX, y: clientY, fromX, fromY, isMoving: false }
  }
  const move = ({ clientX, clientY, buttons }: PointerEvent) => {
    if (buttons === 0) return
    const { current } = drag
    const [x, y] = [clientX - current.x, clientY - current.y]
    current.isMoving ||= Math.hypot(x, y) > STILL
    if (current.isMoving) setPlace({ x: current.fromX + x, y: current.fromY + y })
  }
  const tap = () => {
    if (drag.current.isMoving) drag.current.isMoving = false
    else if (isReading) model.stop()
    else onStart()
  }

  return (
    <button
      type="button"
      className={styles.button}
      style={place && ({ '--x': `${place.x}px`, '--y': `${place.y}px` } as CSSProperties)}
      onPointerDown={grip}
      onPointerMove={move}
      onClick={tap}
    >
      {isReading ? <Square size={18} fill="currentColor" aria-hidden /> : <Volume2 size={24} aria-hidden />}
      {isReading ? '停止' : '朗读'}
    </button>
  )
}
