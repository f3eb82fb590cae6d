import type { ReactNode } from 'react'
import styles from './FigureTable.module.css'

interface Row {
  readonly cells: readonly ReactNode[]
  readonly isAbnormal?: boolean
}

interface Props {
  readonly head: readonly ReactNode[]
  readonly rows: readonly Row[]
  /** The column that was measured, which stands out; 0 for none. */
  readonly measured?: number
  /** What has two columns each after the first one, and stands above them. `measured` is then one of the two. */
  readonly pairs?: readonly ReactNode[]
}

/** A table whose first column names the row, and stays while the others are swiped. */
export function FigureTable({ head, rows, measured = 1, pairs }: Props) {
  const isMeasured = (column: number) => (pairs ? ((column - 1) % 2) + 1 : column) === measured
  return (
    <div className={styles.scroller}>
      <table className={styles.table} data-paired={!!pairs}>
        <thead>
          {pairs && (
            <tr>
              <td />
              {pairs.map((name, at) => (
                <th key={at} scope="colgroup" colSpan={2}>
                  {name}
                </th>
              ))}
            </tr>
          )}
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
                <td key={at} data-measured={isMeasured(at + 1)}>
                  {cell}
                </td>
              ))}
            </tr>
          ))}
        </tbody>
      </table>
    </div>
  )
}
