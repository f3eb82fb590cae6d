import { lookupText } from '../../ui/texts'
import { type SymptomDayEntry, symptomRows } from './diaryMonth'
import styles from './MedicationSymptomCalendar.module.css'
import { useViewUpTo } from './useViewUpTo'

/** The days of a month on which medication was taken or a symptom occurred. */
export function MedicationSymptomCalendar({ days }: { days: readonly SymptomDayEntry[] }) {
  return (
    <div className={styles.frame} ref={useViewUpTo(1)}>
      <table>
        <thead>
          <tr>
            <td />
            {days.map(({ day }, at) => (
              <th key={at} scope="col">
                <span>{day}日</span>
              </th>
            ))}
          </tr>
        </thead>
        <tbody>
          {symptomRows(days).map(({ title, marks }, row) => (
            <tr key={row}>
              <th scope="row">{title}</th>
              {marks.map((colour, at) => (
                <td key={at}>
                  {colour && <i role="img" aria-label={title} style={{ background: colour }} />}
                </td>
              ))}
            </tr>
          ))}
        </tbody>
      </table>
      {days.length === 0 && <span className={styles.empty}>{lookupText('zanwushuju')}</span>}
    </div>
  )
}
