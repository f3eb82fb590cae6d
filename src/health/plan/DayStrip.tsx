import { Check } from 'lucide-react'
import { localDate } from '../../platform/dates'
import { ProgressRing } from '../../ui/controls/ProgressRing'
import { Bean } from '../../ui/emblems/Bean'
import { percentText } from '../../ui/texts/percentText'
import styles from './DayStrip.module.css'
import type { PlanDay } from './PlanDay'
import { dayLabel } from './planRules'

interface DayStripProps {
  days: readonly PlanDay[]
  /** Written "yyyy-MM-dd". */
  selected: string
  onSelect: (day: string) => void
}

/** The days of the plan: how much was done on each, and whether it earned its beans. */
export function DayStrip({ days, selected, onSelect }: DayStripProps) {
  const today = localDate()
  return (
    <div className={styles.strip}>
      {days.map((day) => {
        const { date, points, completion, isRewarded, isAhead } = day
        const isMissed = !isRewarded && !isAhead && date !== today
        return (
          <button
            key={date}
            type="button"
            aria-pressed={date === selected}
            aria-label={[date, dayLabel(day, selected, today), !isAhead && percentText(completion)]
              .filter(Boolean)
              .join(' ')}
            onClick={() => onSelect(date)}
          >
            <span className={styles.reward} data-missed={isMissed}>
              +{points}
              <ProgressRing percent={completion}>
                {isRewarded ? <Check size={16} strokeWidth={3} /> : <Bean size={18} />}
              </ProgressRing>
            </span>
            <span>{dayLabel(day, selected, today)}</span>
            <span>{!isAhead && percentText(completion)}</span>
          </button>
        )
      })}
    </div>
  )
}
