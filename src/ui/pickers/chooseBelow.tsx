import { showModalDialog } from '../overlays/overlay'
import { phrases } from '../phrases'
import styles from './chooseBelow.module.css'

interface BelowOptions<Choice> {
  /** What was tapped. */
  place: Element
  label: string
  current?: Choice
  titleOf: (choice: Choice) => string
}

/** Offers choices below what was tapped. Answers nothing when nothing was chosen. */
export function chooseBelow<Choice>(
  choices: readonly Choice[],
  { place, label, current, titleOf }: BelowOptions<Choice>,
): Promise<Choice | undefined> {
  const { left, right, bottom } = place.getBoundingClientRect()
  const { clientWidth } = document.documentElement
  // It begins where the tapped text begins, or ends with it where that stands further right.
  const isRight = left + right > clientWidth
  const side = isRight ? { right: clientWidth - right } : { left }
  const { closed } = showModalDialog<Choice>(
    (popup) => (
      <div
        className={styles.popup}
        role="dialog"
        aria-modal
        aria-label={label}
        data-right={isRight}
        style={{ ...side, top: bottom }}
      >
        <div className={styles.choices}>
          {choices.map((choice, at) => (
            <button
              key={at}
              type="button"
              ref={
                choice === current ? (element) => element?.scrollIntoView({ block: 'nearest' }) : undefined
              }
              aria-current={choice === current ? 'true' : undefined}
              onClick={() => popup.close(choice)}
            >
              {phrases(titleOf(choice))}
            </button>
          ))}
        </div>
      </div>
    ),
    { barrierColor: 'transparent' },
  )
  place.ariaExpanded = 'true'
  closed.finally(() => {
    place.ariaExpanded = 'false'
  })
  return closed
}
