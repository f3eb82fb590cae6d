import { type RefObject, useEffect, useState } from 'react'

/** Whether anybody can see it: what moves by itself rests while nobody does. */
export function useInView(element: RefObject<Element | null>): boolean {
  const [inView, setInView] = useState(false)
  useEffect(() => {
    const watcher = new IntersectionObserver((moments) => setInView(moments.at(-1)!.isIntersecting))
    watcher.observe(element.current!)
    return () => watcher.disconnect()
  }, [element])
  return inView
}
