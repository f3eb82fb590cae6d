import type { ReactNode } from 'react'
import styles from './FigureTable.module.css'

interface FigureRow {
  readonly cells: readonly ReactNode[]
  readonly isAbnormal?: boolean
}

interface Props {
  readonly head: readonly ReactNode[]
  readonly rows: readonly FigureRow[]
  /** The column that was measured, which stands out; in a table with groups, the one of each group. */
  readonly measured?: number
  /** What stands above the columns after the first one, as many of them for each. */
  readonly groups?: readonly ReactNode[]
}

/** A table whose first column names the row, and stays while the others are swiped. */
export function FigureTable({ head, rows, measured = 1, groups }: Props) {
  const groupSize = groups ? (head.length - 1) / groups.length : Infinity
  return (
    <div className={styles.scroller}>
      <table className={styles.table} data-grouped={!!groups}>
        <thead>
          {groups && (
            <tr>
              <th scope="col" rowSpan={2}>
                {head[0]}
              </th>
              {groups.map((group, at) => (
                <th key={at} scope="colgroup" colSpan={groupSize}>
                  {group}
                </th>
              ))}
            </tr>
          )}
          <tr>
            {head.slice(groups ? 1 : 0).map((cell, at) => (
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
                <td key={at} data-measured={(at % groupSize) + 1 === measured}>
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
