import styles from './small.module.css'

/** A line between rows; `indent` is a length as style sheets write it. */
export function ThinDivider({ indent = '0', color }: { indent?: string; color?: string }) {
  return <hr className={styles.divider} style={{ marginInlineStart: indent, background: color }} />
}
