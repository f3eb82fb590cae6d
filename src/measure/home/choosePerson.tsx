/*
 * Shows the persons as a list of buttons in a transparent modal dialog, placed at the lower left
 * corner of the tapped element. Tapping a person closes the dialog with that person, which settles
 * the returned promise.
 */
import { showModalDialog } from '../../ui/overlays/overlay'
import { type PersonRecord, readPerson } from '../../user/persons/personMeasured'
import styles from './choosePerson.module.css'

/** Offers the persons below the name that was tapped. Answers nobody when nobody was chosen. */
export function choosePerson(
  persons: readonly PersonRecord[],
  current: PersonRecord | undefined,
  name: Element,
): Promise<PersonRecord | undefined> {
  // Measured once, in viewport coordinates, when the dialog opens. `current` must be the same
  // object as its entry in `persons`: an equal copy would be neither marked nor scrolled into
  // view.
  const { left, bottom } = name.getBoundingClientRect()
  return showModalDialog<PersonRecord>(
    (popup) => (
      <div
        className={styles.popup}
        role="dialog"
        aria-modal
        aria-label="使用人"
        style={{ left, top: bottom }}
      >
        <div className={styles.persons}>
          {persons.map((person, at) => (
            <button
              key={at}
              type="button"
              ref={
                person === current ? (element) => element?.scrollIntoView({ block: 'nearest' }) : undefined
              }
              aria-current={person === current ? 'true' : undefined}
              onClick={() => popup.close(person)}
            >
              {readPerson(person).name}
            </button>
          ))}
        </div>
      </div>
    ),
    { barrierColor: 'transparent' },
  ).closed
}
