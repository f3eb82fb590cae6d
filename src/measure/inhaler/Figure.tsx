import { breakable } from '../../ui/breakable'
import styles from './Figure.module.css'

/** A figure such as "61.13L/min" in a table: the unit stands back, and only it may go to the next line. */
export function Figure({ text }: { text: string }) {
  const [, figure, unit] = /^(.*\d)(\D*)$/.exec(text) ?? []
  if (!figure) return text
  return (
    <>
      <span className={styles.figure}>{figure}</span>
      <wbr />
      <small className={styles.unit}>{unit}</small>
    </>
  )
}

/** What a figure is called. It breaks only between its words. */
export function FigureName({ children }: { children: string }) {
  return (
    <span className={styles.name}>
      {breakable(children, /(?<=平均|最佳)|(?=峰|(?<!峰)流速|容积|占比|时间|屏气|协调|级别|PIFr)/)}
    </span>
  )
}
