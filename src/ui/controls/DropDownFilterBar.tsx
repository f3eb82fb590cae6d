import { ChevronDown } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import styles from './DropDownFilterBar.module.css'

export interface Filter {
  title: string
  /** What slides down when the title is tapped; it calls `close` once something was chosen. */
  menu: (close: () => void) => ReactNode
}

interface DropDownFilterBarProps {
  filters: readonly Filter[]
  /** Which one is open. The page's model, a `FilteredPageModel`, holds it. */
  open?: number
  onOpen: (at?: number) => void
}

/** Filters above a list. The open one covers the list, so the bar stands beside the list, not inside of it. */
export function DropDownFilterBar({ filters, open, onOpen }: DropDownFilterBarProps) {
  // The menu stays drawn while it slides up.
  const [drawn, setDrawn] = useState(0)
  if (open !== undefined && open !== drawn) setDrawn(open)
  const isOpen = open !== undefined
  const close = () => onOpen()
  return (
    <div className={styles.filters}>
      <div className={styles.bar}>
        {filters.map(({ title }, at) => (
          <button
            key={at}
            type="button"
            className={styles.title}
            aria-expanded={at === open}
            onClick={() => onOpen(at === open ? undefined : at)}
          >
            <span>{title}</span>
            <ChevronDown size={16} aria-hidden />
          </button>
        ))}
      </div>
      <div className={styles.mask} data-open={isOpen} onClick={close} aria-hidden />
      <div className={styles.panel} data-open={isOpen} inert={!isOpen}>
        <div key={drawn}>{filters[drawn]?.menu(close)}</div>
      </div>
    </div>
  )
}
