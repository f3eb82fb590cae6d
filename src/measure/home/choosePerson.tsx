import { showModalDialog } from '../../ui/overlays/overlay'
import { type PersonRecord, readPerson } from '../../user/persons/personMeasured'
import styles from './choosePerson.module.css'

/** Lets the user say who is going to breathe. */
export function choosePerson(
  persons: readonly PersonRecord[],
  current: PersonRecord,
): Promise<PersonRecord | undefined> {
  const currentId = readPerson(current).id
  return showModalDialog<PersonRecord>(
    (sheet) => (
      <div className={styles.sheet} role="dialog" aria-modal aria-label="使用人">
        {persons.map((person) => {
          const { id, name } = readPerson(person)
          return (
            <button
              key={id}
              type="button"
              aria-pressed={id === currentId}
              onClick={() => sheet.close(person)}
            >
              {name}
            </button>
          )
        })}
      </div>
    ),
    { place: 'bottom' },
  ).closed
}
