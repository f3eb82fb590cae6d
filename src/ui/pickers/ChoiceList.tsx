import { Check } from 'lucide-react'
import { phrases } from '../phrases'
import styles from './ChoiceList.module.css'

interface Choice {
  readonly id: string | number
  readonly title: string
}

interface ChoiceListProps<C> {
  choices: readonly C[]
  /** The id of the chosen one. */
  chosen?: string | number
  onChoose: (choice: C) => void
}

/** One column of choices, with a mark at the chosen one. */
export function ChoiceList<C extends Choice>({ choices, chosen, onChoose }: ChoiceListProps<C>) {
  return (
    <ul className={styles.list}>
      {choices.map((choice) => (
        <li key={choice.id}>
          <button type="button" aria-pressed={choice.id === chosen} onClick={() => onChoose(choice)}>
            {phrases(choice.title)}
            {choice.id === chosen && <Check size={18} aria-hidden />}
          </button>
        </li>
      ))}
    </ul>
  )
}
