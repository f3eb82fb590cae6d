import { useRef, useState } from 'react'
import { hideKeyboard } from '../../platform/hideKeyboard'
import { lookupText } from '../../platform/texts'
import type { Overlay } from '../overlays/overlay'
import { showSheet } from '../overlays/showSheet'
import { type PickerOption, Wheel } from './Wheel'
import styles from './Wheel.module.css'

interface WheelsOptions {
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
export function chooseOnWheels(options: WheelsOptions): Promise<readonly number[] | undefined> {
  hideKeyboard()
  return showSheet<readonly number[]>(options.title, (sheet) => <Wheels sheet={sheet} {...options} />, {
    hideTitle: true,
    hideClose: true,
  }).closed
}

/** One wheel of texts. Answers the place of the chosen one. */
export async function chooseOption(
  title: string,
  options: readonly string[],
  startIndex = 0,
): Promise<number | undefined> {
  const column = options.map((label, value) => ({ label, value }))
  const start = Math.min(Math.max(0, startIndex), options.length - 1)
  return (await chooseOnWheels({ title, columns: () => [column], start: [start] }))?.[0]
}

type WheelsProps = WheelsOptions & { sheet: Overlay<readonly number[]> }

function Wheels({
  sheet,
  title,
  columns,
  start,
  adjust = (values) => values,
  hasLongTexts = false,
}: WheelsProps) {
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
    <>
      <header className={styles.bar}>
        <button type="button" onClick={() => sheet.close()}>
          {lookupText('quxiao')}
        </button>
        <h2>{title}</h2>
        <button type="button" className={styles.confirm} onClick={confirm}>
          {lookupText('certain')}
        </button>
      </header>
      <div className={styles.wheels} data-long={hasLongTexts}>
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
    </>
  )
}
