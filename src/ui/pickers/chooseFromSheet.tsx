import { showModalDialog } from '../overlays/overlay'
import { lookupText } from '../texts'
import styles from './BottomSheet.module.css'

/** Offers amounts, each with its unit behind it. */
export async function chooseAmount(
  title: string,
  amounts: readonly number[],
  unit: string,
): Promise<number | undefined> {
  const texts = amounts.map((amount) => `${amount}${unit}`)
  const chosen = await chooseFromSheet(texts, title)
  return chosen === undefined ? undefined : amounts[texts.indexOf(chosen)]
}

/** Offers a few choices, and to leave it, from the bottom of the screen. Answers nothing when nothing was chosen. */
export function chooseFromSheet<Choice extends string>(
  choices: readonly Choice[],
  title?: string,
): Promise<Choice | undefined> {
  return showModalDialog<Choice>(
    (sheet) => (
      <div className={styles.sheet} role="dialog" aria-modal aria-label={title ?? lookupText('selected')}>
        {title && <h2 className={styles.title}>{title}</h2>}
        <div className={styles.choices}>
          {choices.map((choice) => (
            <button key={choice} type="button" onClick={() => sheet.close(choice)}>
              {choice}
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
