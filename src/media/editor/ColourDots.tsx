import styles from './ColourDots.module.css'
import { palette } from './palette'

interface Props {
  readonly selected: string
  readonly onSelect: (colour: string) => void
}

/** A dot for each colour to draw or write with. */
export function ColourDots({ selected, onSelect }: Props) {
  return palette.map(({ colour, name }) => (
    <button
      key={colour}
      type="button"
      className={styles.choice}
      aria-label={name}
      aria-pressed={colour === selected}
      onClick={() => onSelect(colour)}
    >
      <span className={styles.dot} style={{ background: colour }} />
    </button>
  ))
}
