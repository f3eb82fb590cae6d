import type { ReactNode } from 'react'
import { Cup } from '../../ui/emblems/Cup'
import { Medal } from '../../ui/emblems/Medal'
import { Confetti } from '../shared/Confetti'
import { raysFrom } from '../shared/raysFrom'
import styles from './HallOfFame.module.css'

/** The cup's middle, in units of the design. */
const [X, Y] = [375, 68]

const rays = raysFrom(X, Y, 22)

/** One half of the wreath around it, from its foot to its tip. */
const leaves = Array.from({ length: 9 }, (_, at) => 166 - 15 * at)

const stars = [
  [66, 62, 1],
  [150, 128, 0.7],
  [240, 34, 0.8],
  [520, 40, 0.6],
  [604, 120, 0.8],
  [690, 54, 1.1],
] as const

const confetti = [
  [40, 130, 24],
  [112, 36, -30],
  [196, 84, 50],
  [286, 150, 12],
  [468, 152, -24],
  [560, 78, 36],
  [648, 150, -50],
  [716, 110, 16],
] as const
const colours = ['#ffc24a', '#8fe3d0', '#ff9db0', '#8fd0ff']

/** The upper end of the rankings: what the best get, in their light. */
export const HallOfFame = ({ children }: { children: ReactNode }) => (
  <div className={styles.hall}>
    <svg className={styles.scene} viewBox="0 0 750 300" preserveAspectRatio="xMidYMin slice" aria-hidden>
      <radialGradient id="fame-light" cx={X} cy={Y} r="280" gradientUnits="userSpaceOnUse">
        <stop stopColor="#ffe3a0" stopOpacity=".85" />
        <stop offset=".45" stopColor="#ffb58a" stopOpacity=".35" />
        <stop offset="1" stopColor="#ffb58a" stopOpacity="0" />
      </radialGradient>
      <rect width="750" height="300" fill="url(#fame-light)" />
      <path d={rays} fill="#fff" opacity=".1" />
      <Confetti pieces={confetti} colours={colours} />
      {stars.map(([x, y, size]) => (
        <g key={x} transform={`translate(${x} ${y}) scale(${size})`}>
          <path
            className={styles.star}
            d="M0-14 3.500-3.500 14 0 3.500 3.500 0 14-3.500 3.500-14 0-3.500-3.500Z"
          />
        </g>
      ))}
      {[1, -1].map((side) => (
        <g key={side} transform={`translate(${X} ${Y}) scale(${0.8 * side} .8)`} fill="#ffcf57">
          {leaves.map((turn) => (
            <path
              key={turn}
              d="M0-92q-15-9-16-32 17 8 16 32Zm0 0q15-9 16-32-17 8-16 32Z"
              transform={`rotate(${turn})`}
            />
          ))}
        </g>
      ))}
    </svg>
    <div className={styles.prizes} aria-hidden>
      <Medal place={2} size="0.76rem" />
      <Cup size="1.1rem" />
      <Medal place={3} size="0.76rem" />
    </div>
    {children}
  </div>
)
