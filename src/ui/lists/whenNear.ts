import styles from './lists.module.css'

/**
 * A `ref` that runs something when its element comes into view, or nearer to it than `distance`, which counts in
 * heights of the scrolling content around it. Each time the element is drawn it looks anew.
 */
export function whenNear(run: () => void, distance = '0px') {
  return (element: Element | null) => {
    if (!element) return undefined
    const watcher = new IntersectionObserver(([entry]) => entry?.isIntersecting && run(), {
      root: element.closest(`.${styles.scroller}`),
      rootMargin: distance,
    })
    watcher.observe(element)
    return () => watcher.disconnect()
  }
}
