/*
 * Draws a month as a table with a column for each day and a row for medication and for each
 * symptom, as `symptomRows` arranges them. It also works out how far along the last marked day
 * lies and passes that share of the width to `useViewUpTo`.
 */
import { lookupText } from '../../../platform/texts'
import { type SymptomDayEntry, symptomRows } from './diaryMonth'
import styles from './MedicationSymptomCalendar.module.css'
import { useViewUpTo } from './useViewUpTo'

/** In days, roughly: what stands before each line. */
const TITLE_WIDTH = 2

/** The days of a month on which medication was taken or a symptom occurred. */
export function MedicationSymptomCalendar({ days }: { days: readonly SymptomDayEntry[] }) {
  // -1 where no day has a mark.
  const newest = days.findLastIndex(({ isDrug, data }) => isDrug || data.some(({ isSelect }) => isSelect))
  // With 31 days and the last mark on the 10th, `newest` is 9 and the share (9 + 1 + 2) / (31 +
  // 2), about 0.36. TITLE_WIDTH also keeps the divisor above 0 for an empty month, which gives 2 /
  // 2 = 1.
  return (
    <div className={styles.frame} ref={useViewUpTo((newest + 1 + TITLE_WIDTH) / (days.length + TITLE_WIDTH))}>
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
