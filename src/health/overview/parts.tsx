import { ArrowDown, ArrowUp, Equal, type LucideIcon } from 'lucide-react'
import type { ReactNode } from 'react'
import { comparisonText } from './figures'
import styles from './parts.module.css'

/** Figures side by side, each above its name. */
export function Values({ children }: { children: ReactNode }) {
  return <dl className={styles.values}>{children}</dl>
}

interface ValueProps {
  readonly name?: string
  readonly unit?: string
  /** The one of the figures that matters most. */
  readonly main?: boolean
  readonly children: ReactNode
}

export function Value({ name, unit, main, children }: ValueProps) {
  return (
    <div data-main={main}>
      <dt>{name}</dt>
      <dd>
        {children}
        {unit && <small>{unit}</small>}
      </dd>
    </div>
  )
}

interface ComparedProps {
  readonly unit: string
  readonly current: { readonly name?: string; readonly value: number }
  readonly previous: { readonly name?: string; readonly value: number }
  /** What the previous value is of, in a word. */
  readonly label: string
}

/** Two figures, and how much the first has changed against the second. */
export function ComparedValues({ unit, current, previous, label }: ComparedProps) {
  const direction = Math.sign(current.value - previous.value)
  const Icon = direction === 0 ? Equal : direction > 0 ? ArrowUp : ArrowDown
  return (
    <div className={styles.compared}>
      <Values>
        <Value name={current.name} unit={unit} main>
          {current.value}
        </Value>
        <Value name={previous.name} unit={unit}>
          {previous.value}
        </Value>
      </Values>
      <p data-direction={direction}>
        <Icon size="1em" aria-hidden />
        {comparisonText(current.value, previous.value, label, unit)}
      </p>
    </div>
  )
}

/** A heading within a card. */
export function PartTitle({ icon: Icon, children }: { icon: LucideIcon; children?: ReactNode }) {
  return (
    <h3 className={styles.title}>
      <Icon size={20} aria-hidden />
      {children}
    </h3>
  )
}

/** A chart with a note above its axis. */
export function NotedChart({ note, children }: { note: string; children: ReactNode }) {
  return (
    <figure className={styles.chart}>
      <figcaption>{note}</figcaption>
      {children}
    </figure>
  )
}
