import { useState } from 'react'
import { partsOfDate } from '../../platform/dates'
import { hideKeyboard } from '../../platform/hideKeyboard'
import type { Overlay } from '../../ui/overlays/overlay'
import { showSheet } from '../../ui/overlays/showSheet'
import { showToast } from '../../ui/overlays/toast'
import { range } from '../../ui/pickers/dateWheels'
import { Wheel } from '../../ui/pickers/Wheel'
import wheelStyles from '../../ui/pickers/Wheel.module.css'
import styles from './choosePeakFlow.module.css'
import type { PeakFlow } from './dayRecords'
import { pefValueProblem } from './peakFlow'

interface TypedPeakFlow {
  value: number
  /** Such as "8:5". */
  time: string
}

/** Asks for a peak flow of this day, or for other values of a known one. */
export const choosePeakFlow = (day: string, known?: PeakFlow) =>
  showSheet<TypedPeakFlow>(
    'PEF测量值',
    (dialog) => <PefInputDialog dialog={dialog} day={day} known={known} />,
    { hideTitle: true, hideClose: true, barrierDismissible: false },
  ).closed

interface PefInputDialogProps {
  dialog: Overlay<TypedPeakFlow>
  day: string
  known?: PeakFlow
}

function PefInputDialog({ dialog, day, known }: PefInputDialogProps) {
  const [text, setText] = useState(known?.value ?? '')
  const [[hour, minute], setTime] = useState(() => timeOf(known))
  const [, month, date] = partsOfDate(day)
  const confirm = () => {
    const problem = pefValueProblem(text)
    if (problem) return showToast(problem)
    dialog.close({ value: Number(text), time: `${hour}:${minute}` })
  }
  return (
    <form
      className={styles.form}
      onSubmit={(event) => {
        event.preventDefault()
        hideKeyboard()
      }}
    >
      <header className={wheelStyles.bar}>
        <button type="button" onClick={() => dialog.close()}>
          取消
        </button>
        <h2>
          测量时间{' '}
          <span className={styles.day}>
            {month}月{date}日
          </span>
        </h2>
        <button type="button" className={wheelStyles.confirm} onClick={confirm}>
          确认
        </button>
      </header>
      <div className={styles.content}>
        <div className={`${wheelStyles.wheels} ${styles.time}`}>
          <Wheel
            label="时"
            options={hours}
            value={hour}
            onTurn={(value) => setTime(([, minute]) => [value, minute])}
            onRest={() => {}}
          />
          <span>:</span>
          <Wheel
            label="分"
            options={minutes}
            value={minute}
            onTurn={(value) => setTime(([hour]) => [hour, value])}
            onRest={() => {}}
          />
        </div>
        <label className={styles.value}>
          PEF测量值
          <span>
            <input
              inputMode="numeric"
              enterKeyHint="done"
              autoComplete="off"
              value={text}
              onChange={(event) => setText(event.target.value)}
            />{' '}
            L/min
          </span>
        </label>
      </div>
    </form>
  )
}

const hours = range(0, 24, String)
const minutes = range(0, 59, String)

/** When it was measured; a new one now. */
function timeOf(known?: PeakFlow): [hour: number, minute: number] {
  const [, hour, minute] = /(\d+):(\d+)/.exec(known?.measurement_time ?? '') ?? []
  const now = new Date()
  return hour && minute ? [Number(hour), Number(minute)] : [now.getHours(), now.getMinutes()]
}
