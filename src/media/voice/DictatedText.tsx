import { useRef } from 'react'
import styles from './DictatedText.module.css'
import { VoiceInputButton } from './VoiceInputButton'

interface DictatedTextProps {
  /** What is to be written. */
  hint: string
  value: string
  onChange: (text: string) => void
  /** Gets what is said piece by piece, to put it at the end of the text. */
  onSaid: (text: string) => void
  maxLength?: number
  /** How many of them show at once; the others are scrolled. */
  lines?: number
  /** What is still to say about the text. */
  note?: string
}

/** A field for a longer text, which can be spoken as well. */
export function DictatedText({
  hint,
  value,
  onChange,
  onSaid,
  maxLength,
  lines = 10,
  note,
}: DictatedTextProps) {
  const field = useRef<HTMLTextAreaElement>(null)
  return (
    <div className={styles.box}>
      <textarea
        ref={field}
        maxLength={maxLength}
        style={{ maxHeight: `calc(${lines}lh + 18px)` }}
        aria-label={hint}
        placeholder={hint}
        value={value}
        onChange={({ target }) => onChange(target.value)}
      />
      <div>
        {note}
        <VoiceInputButton field={field} onText={onSaid} />
      </div>
    </div>
  )
}
