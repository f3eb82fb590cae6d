import styles from './shortText.module.css'

const ends = /(\n)|(?<=[，。！？]|,(?!\d))/

/** A short text whose phrases stay together where there's room, and else break evenly. */
export const phrases = (text: string) =>
  text.split(ends).map((part, at) =>
    part === '\n'
      ? part
      : part && (
          <span key={at} className={styles.phrase}>
            {part}
          </span>
        ),
  )
