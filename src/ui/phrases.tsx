import { memo, type ReactNode } from 'react'
import { breakBetween } from './breakable'
import styles from './phrases.module.css'
import { wordsOf } from './words'

/** What is longer is read as a paragraph, which the browser breaks well by itself. */
const LONGEST = 40

/** What stands between phrases stays outside of them, or it would be lost. */
const ends = /(\n| {2,}|(?<=[,·|]|-\d\d) | (?=- ))|(?<=[，。！？·]|,(?!\d))/

/** A short text breaks between its phrases where there's room for them, and else between words. Others stay as they are. */
export const phrases = (text: ReactNode) =>
  text && typeof text === 'string' && text.length <= LONGEST ? <Phrases text={text} /> : text

/** Pages are drawn anew more often than their texts change. */
const Phrases = memo(({ text }: { text: string }) => {
  const parts = text.split(ends).filter(Boolean)
  // No `span`, which pages give many looks. Screen readers read it all in one go.
  return (
    <bdi className={styles.phrases}>
      {parts.map((part, at) =>
        part.trim() && parts.length > 1 ? (
          <bdi key={at} className={styles.phrase} role="none">
            {breakBetween(wordsOf(part))}
          </bdi>
        ) : (
          breakBetween(wordsOf(part))
        ),
      )}
    </bdi>
  )
})
