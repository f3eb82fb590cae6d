import {
  cloneElement,
  type ReactElement,
  type ReactNode,
  startTransition,
  useDeferredValue,
  useMemo,
  useState,
} from 'react'
import { whenNear } from './whenNear'

interface LongListProps<T> {
  items: readonly T[]
  className?: string
  draw: (item: T) => ReactElement
  /** As many items as certainly fill the screen. */
  step?: number
  /** Follows the last one. */
  footer?: ReactNode
}

/** Draws as many items as the user has come near to. */
export function LongList<T extends object>({ items, className, draw, step = 20, footer }: LongListProps<T>) {
  const [room, setRoom] = useState(step)
  // A page that draws itself anew, as for each letter typed, doesn't wait for all its rows, nor does who scrolls.
  const drawLater = useDeferredValue(draw)
  const shown = useDeferredValue(items).slice(0, room)
  const elementOf = useMemo(() => rememberElements(drawLater), [drawLater])
  // Few at a time: drawing them must not hold up who scrolls.
  const drawMore = () => startTransition(() => setRoom(room + Math.ceil(step / 3)))
  return (
    <>
      <ul className={className}>{withOwnKeys(shown.map(elementOf))}</ul>
      {room < items.length ? <div ref={whenNear(drawMore, '200%')} /> : footer}
    </>
  )
}

/** The same item gets the same element, by which React knows that its row can stay as it is. */
function rememberElements<T extends object>(draw: (item: T) => ReactElement) {
  const elements = new WeakMap<T, ReactElement>()
  return (item: T) => {
    const element = elements.get(item) ?? draw(item)
    elements.set(item, element)
    return element
  }
}

/**
 * What is added while somebody reads moves others to the next page, so that they come twice. React would leave such
 * twins standing when the list changes.
 */
export function withOwnKeys(elements: readonly ReactElement[]): ReactElement[] {
  const keys = new Set<ReactElement['key']>()
  return elements.map((element, at) => {
    if (keys.has(element.key)) return cloneElement(element, { key: `${element.key} ${at}` })
    keys.add(element.key)
    return element
  })
}
