import { Check } from 'lucide-react'
import { showModalDialog } from '../overlays/overlay'
import { lookupText } from '../texts'
import styles from './BottomSheet.module.css'

interface SheetOptions<T> {
  title?: string
  /** The one that is chosen already. */
  current?: T
  /** What a choice is called, where it isn't a text itself. */
  nameOf?: (choice: T) => string
}

/** Offers a few choices, and to leave it, from the bottom of the screen. Answers nothing when nothing was chosen. */
export function chooseFromSheet<T>(
  choices: readonly T[],
  { title, current, nameOf = String }: SheetOptions<T> = {},
): Promise<T | undefined> {
  return showModalDialog<T>(
    (sheet) => (
      <div className={styles.sheet} role="dialog" aria-modal aria-label={title ?? lookupText('selected')}>
        {title && <h2 className={styles.title}>{title}</h2>}
        <div className={styles.choices}>
          {choices.map((choice, at) => (
            <button
              key={at}
              type="button"
              aria-current={choice === current ? 'true' : undefined}
              onClick={() => sheet.close(choice)}
            >
              {nameOf(choice)}
              {choice === current && <Check size={20} aria-hidden />}
            </button>
          ))}
        </div>
        <button type="button" className={styles.cancel} onClick={() => sheet.close()}>
          {lookupText('quxiao')}
        </button>
      </div>
    ),
    { place: 'bottom' },
  ).closed
}
