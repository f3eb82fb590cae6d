import type { ReactNode } from 'react'
import { lookupText } from '../../platform/texts'
import type { Overlay } from '../overlays/overlay'
import { showSheet } from '../overlays/showSheet'
import styles from './chooseFromSheet.module.css'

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

/**
 * Offers a few choices, and to leave it, from the bottom of the screen. A note says what they are for. Answers nothing when
 * nothing was chosen.
 */
export const chooseFromSheet = <Choice extends string>(
  choices: readonly Choice[],
  title?: string,
  note?: ReactNode,
) => showChoices(choices, (choice, sheet) => sheet.close(choice), title, note).closed

/** The same, but it stays open beneath what a choice leads to, until the user leaves it. */
export function showChoices<Choice extends string>(
  choices: readonly Choice[],
  onChoose: (choice: Choice, sheet: Overlay<Choice>) => void,
  title?: string,
  note?: ReactNode,
) {
  return showSheet<Choice>(
    title ?? lookupText('selected'),
    (sheet) => (
      <>
        {note && <div className={styles.note}>{note}</div>}
        <div className={styles.choices}>
          {choices.map((choice) => (
            <button key={choice} type="button" onClick={() => onChoose(choice, sheet)}>
              {choice}
            </button>
          ))}
        </div>
        <button type="button" className={styles.cancel} onClick={() => sheet.close()}>
          {lookupText('quxiao')}
        </button>
      </>
    ),
    { hideTitle: !title, hideClose: true },
  )
}
