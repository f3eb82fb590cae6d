import { lookupText } from '../../platform/texts'
import { phrases } from '../../ui/phrases'
import { useModel } from '../../ui/useModel'
import { heartRateColour } from './heartRate'
import type { OximeterWatch } from './OximeterWatch'
import { ALARMING_FALL } from './trainingVitals'
import styles from './VitalsPanel.module.css'

/** Blood oxygen and heart rate of somebody who trains, and when they raise an alarm. */
export function VitalsPanel({ watch }: { watch: OximeterWatch }) {
  const { isUsed, now, latest, highest, lowest, limits } = useModel(watch)
  const { oxygen, rate } = limits
  const [max, min] = isUsed ? [highest, lowest] : []
  const isAlarming = latest.oxygen > oxygen.upper || (latest.oxygen > 0 && latest.oxygen < oxygen.lower)
  return (
    <section className={styles.panel}>
      <table className={styles.table}>
        <thead>
          <tr>
            <td />
            <th scope="col">{lookupText('now')}</th>
            <th scope="col">{lookupText('max')}</th>
            <th scope="col">{lookupText('min')}</th>
          </tr>
        </thead>
        <tbody>
          <Row
            name={lookupText('bloodOxygenvalue')}
            values={[now?.oxygen, max?.oxygen, min?.oxygen]}
            unit="%"
            colour={isAlarming ? '#f93a4a' : undefined}
          />
          <Row
            name={lookupText('bpm')}
            values={[now?.rate, max?.rate, min?.rate]}
            unit="bpm"
            colour={heartRateColour(latest.rate, rate.upper)}
          />
        </tbody>
      </table>
      <dl className={styles.limits}>
        <div>
          <dt>心率预警值：</dt>
          <dd>下限{rate.lower}bpm</dd>
          <dd>上限{rate.upper}bpm</dd>
        </div>
        <div>
          <dt>血氧预警值：</dt>
          <dd>{phrases(`下限${oxygen.lower}%或较运动前下降${ALARMING_FALL}%`)}</dd>
        </div>
      </dl>
    </section>
  )
}

interface RowProps {
  name: string
  /** Now, highest, lowest. */
  values: readonly (number | undefined)[]
  unit: string
  /** Of the first value, where there is one. */
  colour?: string
}

function Row({ name, values, unit, colour }: RowProps) {
  return (
    <tr>
      <th scope="row">{name}：</th>
      {values.map((value, i) => (
        <td key={i} style={{ color: i === 0 && value !== undefined ? colour : undefined }}>
          {value === undefined ? (
            '--'
          ) : (
            <>
              {value}
              <small>{unit}</small>
            </>
          )}
        </td>
      ))}
    </tr>
  )
}
