import type { ReactNode } from 'react'
import styles from './ScorePie.module.css'

export interface PieSector {
  readonly colour: string
  /** How far it reaches towards the edge, in percent. */
  readonly length: number
  /** Stands with the name beside the pie, where there's room for it whatever the length. */
  readonly value: ReactNode
  readonly name?: string
}

/** Of the pie's radius. */
const HOLE = 24

/** A pie whose sectors have the same angle and differ in length. They go clockwise, and the first one stands at the top. */
export function ScorePie({ sectors }: { sectors: readonly PieSector[] }) {
  const angle = (2 * Math.PI) / sectors.length
  return (
    <div className={styles.pie}>
      <svg viewBox="-100 -100 200 200" aria-hidden>
        <circle className={styles.ground} r="100" />
        {sectors.map(({ colour, length }, at) => (
          <path key={at} fill={colour} d={sector(at * angle, angle, reach(length))} />
        ))}
        <circle className={styles.hole} r={HOLE} />
      </svg>
      <ul>
        {sectors.map(({ value, name }, at) => (
          <li key={at} style={placeAround(at * angle)}>
            <span>{value}</span>
            {name}
          </li>
        ))}
      </ul>
    </div>
  )
}

/** At the edge of the square around the pie, and never beyond it, however large the texts are. */
function placeAround(direction: number) {
  const left = `${50 + 50 * Math.sin(direction)}%`
  const top = `${50 - 50 * Math.cos(direction)}%`
  return { left, top, translate: `-${left} -${top}` }
}

const reach = (length: number) => HOLE + ((100 - HOLE) * Math.min(100, Math.max(0, length))) / 100

/** Its arc has two halves, so that a single sector can go all the way round. */
function sector(middle: number, angle: number, radius: number): string {
  const [start, half, end] = [middle - angle / 2, middle, middle + angle / 2].map(
    (direction) => `${radius * Math.sin(direction)} ${-radius * Math.cos(direction)}`,
  )
  const arc = `A${radius} ${radius} 0 0 1 `
  return `M0 0L${start}${arc}${half}${arc}${end}Z`
}
