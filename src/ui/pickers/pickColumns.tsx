import { useRef, useState } from 'react'
import { hideKeyboard } from '../../platform/hideKeyboard'
import { lookupText } from '../../platform/texts'
import { type Overlay, showModalDialog } from '../overlays/overlay'
import styles from './BottomSheet.module.css'
import { type PickerOption, Wheel } from './Wheel'
import wheelStyles from './Wheel.module.css'

interface PickColumnsOptions {
  title: string
  /** The choices of each wheel, which may depend on what the wheels show. */
  columns: (values: readonly number[]) => PickerOption[][]
  /** What the wheels show at first. */
  start: readonly number[]
  /** Brings values that don't go together, such as 31 February, to the nearest that do. */
  adjust?: (values: readonly number[]) => readonly number[]
  /** Texts can need two lines. */
  hasLongTexts?: boolean
}

/** Wheels in a sheet at the bottom. Answers the value of each, or nothing when the user leaves it. */
export function pickColumns(options: PickColumnsOptions): Promise<readonly number[] | undefined> {
  hideKeyboard()
  return showModalDialog<readonly number[]>((sheet) => <ColumnPicker sheet={sheet} {...options} />, {
    place: 'bottom',
  }).closed
}

/** One wheel of texts. Answers the place of the chosen one. */
export async function pickOption(
  title: string,
  options: readonly string[],
  startIndex = 0,
): Promise<number | undefined> {
  const column = options.map((label, value) => ({ label, value }))
  const start = Math.min(Math.max(0, startIndex), options.length - 1)
  return (await pickColumns({ title, columns: () => [column], start: [start] }))?.[0]
}

type ColumnPickerProps = PickColumnsOptions & { sheet: Overlay<readonly number[]> }

function ColumnPicker({
  sheet,
  title,
  columns,
  start,
  adjust = (values) => values,
  hasLongTexts = false,
}: ColumnPickerProps) {
  const [values, setValues] = useState(() => adjust(start))
  // What the wheels show, also while they still turn.
  const shown = useRef(values)
  const settle = () => {
    shown.current = adjust(shown.current)
    setValues(shown.current)
  }
  /** A wheel that still turns can change the others. Then the user sees what has become of them, and confirms again. */
  const confirm = () => {
    const seen = shown.current
    settle()
    if (shown.current.every((value, at) => value === seen[at])) sheet.close(seen)
  }
  return (
    <div className={styles.sheet} role="dialog" aria-modal aria-label={title}>
      <header className={styles.header}>
        <button type="button" onClick={() => sheet.close()}>
          {lookupText('quxiao')}
        </button>
        <h2>{title}</h2>
        <button type="button" className={styles.confirm} onClick={confirm}>
          {lookupText('certain')}
        </button>
      </header>
      <div className={wheelStyles.wheels} data-long={hasLongTexts}>
        {columns(values).map((options, at) => (
          <Wheel
            key={at}
            label={title}
            options={options}
            value={values[at]!}
            onTurn={(value) => {
              shown.current = shown.current.with(at, value)
            }}
            onRest={settle}
          />
        ))}
      </div>
    </div>
  )
}
