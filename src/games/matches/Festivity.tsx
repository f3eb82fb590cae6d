import type { ReactNode } from 'react'
import { Confetti } from '../shared/Confetti'
import { raysFrom } from '../shared/raysFrom'
import styles from './Festivity.module.css'

const colours = ['#ffe27a', '#fff6e2', '#8fe3d0', '#ffc0b0']

/** Small flags on a line that sags between two points of the upper edge. */
function garland(left: number, right: number, sag: number) {
  const width = right - left
  const heightAt = (x: number) => (4 * sag * (x - left) * (right - x)) / width ** 2
  const flags = Array.from({ length: Math.floor(width / 44) }, (_, at) => {
    const x = left + 8 + at * 44
    const [from, to] = [heightAt(x), heightAt(x + 34)]
    return { d: `M${x} ${from}L${x + 34} ${to}L${x + 17} ${(from + to) / 2 + 38}Z`, fill: colours[at % 4] }
  })
  return { line: `M${left} 0Q${left + width / 2} ${2 * sag} ${right} 0`, flags }
}

const garlands = [garland(-20, 400, 48), garland(380, 780, 42)]

const rays = raysFrom(375, 360, 18)

const confetti = [
  [64, 150, 20],
  [132, 236, -30],
  [236, 128, 45],
  [330, 200, 10],
  [468, 140, -20],
  [560, 226, 35],
  [640, 150, -50],
  [704, 250, 15],
] as const

/** The upper end of a page about matches: flags and light behind what stands there. */
export function Festivity({ children }: { children: ReactNode }) {
  return (
    <div className={styles.festivity}>
      <svg className={styles.scene} viewBox="0 0 750 360" preserveAspectRatio="xMidYMin slice" aria-hidden>
        <path className={styles.rays} d={rays} />
        <Confetti pieces={confetti} colours={colours} />
        {garlands.map(({ line, flags }) => (
          <g key={line}>
            <path className={styles.line} d={line} />
            {flags.map((flag) => (
              <path key={flag.d} {...flag} />
            ))}
          </g>
        ))}
      </svg>
      {children}
    </div>
  )
}
