import type { ReactNode } from 'react'
import styles from './Festivity.module.css'

const colours = ['#ffe27a', '#fff6e2', '#8fe3d0', '#ffc0b0']

/** A line of small flags that hangs between two points of the same height. */
function flags(left: number, right: number, top: number, sag: number) {
  const step = 44
  const count = Math.floor((right - left) / step)
  const heightAt = (x: number) =>
    top + 4 * sag * ((x - left) / (right - left)) * ((right - x) / (right - left))
  return Array.from({ length: count }, (_, at) => {
    const x = left + 8 + at * step
    const [from, to] = [heightAt(x), heightAt(x + 34)]
    return { d: `M${x} ${from}L${x + 34} ${to}L${x + 17} ${(from + to) / 2 + 38}Z`, fill: colours[at % 4] }
  })
}

const lines = [
  { d: 'M-20 0Q190 96 400 0', flags: flags(-20, 400, 0, 48) },
  { d: 'M380 0Q580 84 780 0', flags: flags(380, 780, 0, 42) },
]

const rays = Array.from({ length: 9 }, (_, at) => {
  const [from, to] = [0, 0.16].map((width) => Math.PI * (at / 9 + width - 0.08 / 9))
  const end = (angle: number) => `${375 - 900 * Math.cos(angle)} ${360 - 900 * Math.sin(angle)}`
  return `M375 360L${end(from!)}L${end(to! * 0.5 + from! * 0.5)}Z`
})

const confetti = [
  [64, 150, 20],
  [132, 236, -30],
  [236, 128, 45],
  [330, 200, 10],
  [468, 140, -20],
  [560, 226, 35],
  [640, 150, -50],
  [704, 250, 15],
]

/** The upper end of a page about matches: flags and light behind what stands there. */
export function Festivity({ children }: { children: ReactNode }) {
  return (
    <div className={styles.festivity}>
      <svg className={styles.scene} viewBox="0 0 750 360" preserveAspectRatio="xMidYMin slice" aria-hidden>
        <path className={styles.rays} d={rays.join('')} />
        {confetti.map(([x, y, turn], at) => (
          <rect
            key={x}
            x={x}
            y={y}
            width="16"
            height="8"
            rx="2"
            fill={colours[at % 4]}
            opacity=".8"
            transform={`rotate(${turn} ${x} ${y})`}
          />
        ))}
        {lines.map((line) => (
          <g key={line.d}>
            <path className={styles.line} d={line.d} />
            {line.flags.map((flag) => (
              <path key={flag.d} {...flag} />
            ))}
          </g>
        ))}
      </svg>
      {children}
    </div>
  )
}
