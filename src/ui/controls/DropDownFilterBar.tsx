import { ChevronDown } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import styles from './DropDownFilterBar.module.css'

export interface Filter {
  title: string
  /** What slides down when the title is tapped; it calls `close` once something was chosen. */
  menu: (close: () => void) => ReactNode
}

/** Filters above a list. The open one covers the list, so the bar stands beside the list, not inside of it. */
export function DropDownFilterBar({ filters }: { filters: readonly Filter[] }) {
  const [index, setIndex] = useState(0)
  const [open, setOpen] = useState(false)
  const close = () => setOpen(false)
  const tap = (at: number) => {
    setOpen(at !== index || !open)
    setIndex(at)
  }
  return (
    <div className={styles.filters}>
      <div className={styles.bar}>
        {filters.map(({ title }, at) => (
          <button
            key={at}
            type="button"
            className={styles.title}
            aria-expanded={open && at === index}
            onClick={() => tap(at)}
          >
            <span>{title}</span>
            <ChevronDown size={16} aria-hidden />
          </button>
        ))}
      </div>
      <div className={styles.mask} data-open={open} onClick={close} aria-hidden />
      <div className={styles.panel} data-open={open} inert={!open}>
        <div key={index}>{filters[index]?.menu(close)}</div>
      </div>
    </div>
  )
}
