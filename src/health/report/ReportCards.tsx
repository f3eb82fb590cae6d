import type { ReactNode } from 'react'
import { lookupText } from '../../platform/texts'
import type { RecordViewModel } from '../../ui/states/RecordViewModel'
import { EmptyView } from '../../ui/states/StateViews'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import styles from './ReportCards.module.css'

/** A report with its loading, failed and empty states. */
export function LoadedReport<T>({
  model,
  children,
}: {
  model: RecordViewModel<T>
  children: (report: T) => ReactNode
}) {
  return (
    <div className={styles.body}>
      <ViewStateBody
        model={model}
        onRetry={() => model.load()}
        empty={<EmptyView message="暂无数据" onRefresh={() => model.load()} />}
      >
        {() => model.record !== undefined && <div className={styles.report}>{children(model.record)}</div>}
      </ViewStateBody>
    </div>
  )
}

interface ReportCardProps {
  title?: string
  /** Stands at the end of the title's line, as a link to more. */
  beside?: ReactNode
  children: ReactNode
}

export function ReportCard({ title, beside, children }: ReportCardProps) {
  return (
    <section className={styles.card}>
      {title && (
        <header>
          <h2>{title}</h2>
          {beside}
        </header>
      )}
      {children}
    </section>
  )
}

export interface Fact {
  readonly label: string
  readonly value: string | number | undefined
  readonly unit?: string
  /** Takes a line of its own. */
  readonly wide?: boolean
}

/** What a report says beside its figures. A value that is missing is "--". */
export function Facts({ facts }: { facts: readonly Fact[] }) {
  return (
    <dl className={styles.facts}>
      {facts.map(({ label, value, unit, wide }) => (
        <div key={label} data-wide={wide}>
          <dt>{label}</dt>
          <dd>{value === undefined || value === '' ? '--' : `${value}${unit ? ` ${unit}` : ''}`}</dd>
        </div>
      ))}
    </dl>
  )
}

interface PersonFacts {
  readonly name?: string
  readonly sex?: number
  readonly age?: string | number
  readonly height?: string | number
  readonly weight?: string | number
}

const personLabels = { name: '姓名', sex: '性别', age: '年龄', heigth: '身高', weigth: '体重' }

/** The facts that every report begins with. Only some reports speak the user's language and pass `lookupText`. */
export function personFacts(
  { name, sex, age, height, weight }: PersonFacts,
  label = (key: keyof typeof personLabels) => personLabels[key],
): Fact[] {
  return [
    { label: label('name'), value: name },
    { label: label('sex'), value: sex === undefined ? undefined : sex === 1 ? '男' : '女' },
    { label: label('age'), value: age, unit: '岁' },
    { label: label('heigth'), value: height, unit: 'cm' },
    { label: label('weigth'), value: weight, unit: 'kg' },
  ]
}

/** A name with its unit beneath, if it has one. */
export function WithUnit({ unit, children }: { unit?: string; children: ReactNode }) {
  return (
    <>
      {children}
      {unit && <small className={styles.unit}>{unit}</small>}
    </>
  )
}

export function Disclaimer() {
  return (
    <ReportCard>
      <p className={styles.disclaimer}>
        {lookupText('mianzeshengming')}:{lookupText('mianzeshengmingDetail')}
      </p>
    </ReportCard>
  )
}
