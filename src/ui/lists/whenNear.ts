import styles from './lists.module.css'

/**
 * A `ref` that runs something when its element comes into view, or nearer to it than `distance`, which counts in
 * heights of the scrolling content around it. Each time the element is drawn it looks anew.
 */
export function whenNear(run: () => void, distance = '0px') {
  return (element: Element | null) => {
    if (!element) return undefined
    // On a busy phone several moments are told at once, and the element may have been out of view in the first.
    const watcher = new IntersectionObserver(
      (moments) => moments.some(({ isIntersecting }) => isIntersecting) && run(),
      { root: element.closest(`.${styles.scroller}`), rootMargin: distance },
    )
    watcher.observe(element)
    return () => watcher.disconnect()
  }
}
