import { Clock, PenLine, SquarePen, Wind } from 'lucide-react'
import type { AsthmaDiaryModel } from './AsthmaDiaryModel'
import { DiaryCard } from './DiaryCard'
import type { DayIndices } from './dayRecords'
import type { ShownPeakFlow } from './FreshPeakFlows'
import { LoadState } from './LoadState'
import styles from './PefCard.module.css'
import { zoneOf } from './pefZone'

/** The day's peak flows, what they come to, and the two ways to another one. */
export function PefCard({ model }: { model: AsthmaDiaryModel }) {
  const { peakFlows, indices, shownPeakFlows } = model
  const isRecorded = peakFlows.record && shownPeakFlows.some(({ id, state }) => id || state !== 'saving')
  return (
    <DiaryCard title="日间PEF" recorded={isRecorded}>
      <div className={styles.ways}>
        <button type="button" onClick={() => model.measurePeakFlow()}>
          <Wind aria-hidden />
          设备测量
        </button>
        <button type="button" className={styles.typed} onClick={() => model.typePeakFlow()}>
          <PenLine aria-hidden />
          手动录入
        </button>
      </div>
      {shownPeakFlows.map((peakFlow, at) => (
        <Reading key={at} peakFlow={peakFlow} onEdit={() => model.typePeakFlow(peakFlow)} />
      ))}
      {indices.record && <Indices indices={indices.record} />}
      <LoadState parts={[peakFlows, indices]} onRetry={model.load} />
    </DiaryCard>
  )
}

function Reading({ peakFlow, onEdit }: { peakFlow: ShownPeakFlow; onEdit: () => void }) {
  const { value, pef_color, measurement_time, is_auto, state } = peakFlow
  const isTyped = is_auto === 0
  return (
    <section className={styles.reading}>
      <p>
        PEF测量值
        <strong className={styles.zone} data-zone={state ? undefined : zoneOf(pef_color)}>
          {value}L/min
        </strong>
      </p>
      <button type="button" disabled={!!state} onClick={onEdit}>
        <SquarePen size={18} aria-hidden />
        修改
      </button>
      <small>
        <Clock size={14} aria-hidden />
        测量时间 {measurement_time}
        {state === 'saving' ? (
          <span role="status">保存中...</span>
        ) : (
          <span data-typed={isTyped}>{isTyped ? '手动录入' : '设备测量'}</span>
        )}
      </small>
    </section>
  )
}

function Indices({ indices }: { indices: DayIndices }) {
  const columns = [
    ['PEF最佳值', indices.pef_best, zoneOf(indices.pef_best_color)],
    ['PEF最低值', indices.pef_bad, zoneOf(indices.pef_bad_color)],
    ['日间变异率', indices.pef_mutation_rate, zoneOf(indices.pef_mutation_rate_color, true)],
    ['PEF预计值', indices.pef_expect, undefined],
  ] as const
  return (
    <dl className={styles.indices}>
      {columns.map(([label, value, zone]) => (
        <div key={label}>
          <dt>{label}</dt>
          <dd>
            <span className={styles.zone} data-zone={value && zone}>
              {value ?? '--'}
            </span>
          </dd>
        </div>
      ))}
    </dl>
  )
}
