import { useId } from 'react'
import { phrases } from '../phrases'
import styles from './RadioButtons.module.css'

interface RadioButtonsProps<Value> {
  /** What is chosen here, for screen readers. */
  label: string
  choices: readonly (readonly [value: Value, name: string])[]
  chosen: Value
  onChoose: (value: Value) => void
}

/** A few choices beside each other, each with a round mark, of which one holds. */
export function RadioButtons<Value extends number>({
  label,
  choices,
  chosen,
  onChoose,
}: RadioButtonsProps<Value>) {
  const group = useId()
  return (
    <fieldset className={styles.group} aria-label={label}>
      {choices.map(([value, name]) => (
        <label key={value}>
          <input type="radio" name={group} checked={chosen === value} onChange={() => onChoose(value)} />
          {phrases(name)}
        </label>
      ))}
    </fieldset>
  )
}
