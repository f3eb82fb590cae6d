import styles from './shortText.module.css'

/** What stands between phrases stays outside of them, or it would be lost. */
const ends = /(\n| {2,}|(?<=[,·|]|-\d\d) | (?=- ))|(?<=[，。！？·]|,(?!\d))/

/** A short text whose phrases and dates stay together where there's room, and else break evenly. */
export const phrases = (text: string) =>
  text.split(ends).map((part, at) =>
    part?.trim() ? (
      <span key={at} className={styles.phrase}>
        {part}
      </span>
    ) : (
      part
    ),
  )
