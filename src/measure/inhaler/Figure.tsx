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
