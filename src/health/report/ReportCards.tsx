import type { ReactNode } from 'react'
import { EmptyView } from '../../ui/states/StateViews'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import styles from './ReportCards.module.css'
import type { ReportModel } from './ReportModel'

/** A report with its loading, failed and empty states. */
export function ReportBody<T>({
  model,
  children,
}: {
  model: ReportModel<T>
  children: (report: T) => ReactNode
}) {
  return (
    <div className={styles.body}>
      <ViewStateBody
        model={model}
        onRetry={() => model.update()}
        empty={<EmptyView message="暂无数据" onRefresh={() => model.update()} />}
      >
        {() => model.record !== undefined && <div className={styles.report}>{children(model.record)}</div>}
      </ViewStateBody>
    </div>
  )
}

export function ReportCard({ title, children }: { title?: string; children: ReactNode }) {
  return (
    <section className={styles.card}>
      {title && <h2>{title}</h2>}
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

/** The facts that every report begins with. */
export function personFacts({ name, sex, age, height, weight }: PersonFacts): Fact[] {
  return [
    { label: '姓名', value: name },
    { label: '性别', value: sex && (sex === 1 ? '男' : '女') },
    { label: '年龄', value: age, unit: '岁' },
    { label: '身高', value: height, unit: 'cm' },
    { label: '体重', value: weight, unit: 'kg' },
  ]
}

export interface FigureRow {
  readonly cells: readonly ReactNode[]
  readonly isAbnormal?: boolean
}

/** A table whose first column names the row. The second one is what was measured, unless told otherwise. */
export function FigureTable({
  head,
  rows,
  measured = 1,
}: {
  head: readonly ReactNode[]
  rows: readonly FigureRow[]
  measured?: number
}) {
  return (
    <table className={styles.table}>
      <thead>
        <tr>
          {head.map((cell, at) => (
            <th key={at} scope="col">
              {cell}
            </th>
          ))}
        </tr>
      </thead>
      <tbody>
        {rows.map(({ cells, isAbnormal }, row) => (
          <tr key={row} data-abnormal={isAbnormal}>
            <th scope="row">{cells[0]}</th>
            {cells.slice(1).map((cell, at) => (
              <td key={at} data-measured={at + 1 === measured}>
                {cell}
              </td>
            ))}
          </tr>
        ))}
      </tbody>
    </table>
  )
}

/** A name with its unit beneath. */
export function WithUnit({ unit, children }: { unit: string; children: ReactNode }) {
  return (
    <>
      {children}
      <small className={styles.unit}>{unit}</small>
    </>
  )
}
