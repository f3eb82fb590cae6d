/*
 * Draws a fixed three-coloured bar with a triangle and the rounded flow above it, both placed by
 * `coughAbilityPosition`. The limits 160 and 270 are written out here and have to agree with the
 * band ends used there.
 */
import styles from './CoughAbilityGauge.module.css'
import { coughAbilityPosition } from './coughAbility'

/**
 * Width of one band in viewBox units. The paths spell out 220 and 440 themselves, so they must
 * change with it.
 */
const third = 220

/** Grades a cough's peak flow (L/min): too weak, weak, or strong enough to clear the airways. */
export function CoughAbilityGauge({ value }: { readonly value: number }) {
  // 215 L/min gives 0.5, and 0.5 × 660 puts the pointer at 330.
  const pointer = coughAbilityPosition(value) * 3 * third
  return (
    <svg
      viewBox="-30 -50 720 214"
      role="img"
      aria-label={`${value.toFixed(0)} L/min`}
      className={styles.gauge}
    >
      <path d="M220 24H44a44 44 0 0 0 0 88H220z" fill="#ff0200" />
      <path d="M220 24H440V112H220z" fill="#ffba01" />
      <path d="M440 24H616a44 44 0 0 1 0 88H440z" fill="#94d418" />
      <g className={styles.band}>
        <text x={third / 2}>咳嗽能力不足</text>
        <text>
          <tspan x={1.5 * third} dy={-18}>
            存在分泌物
          </tspan>
          <tspan x={1.5 * third} dy={36}>
            清除障碍
          </tspan>
        </text>
        <text x={2.5 * third}>有效咳嗽</text>
      </g>
      <g className={styles.number}>
        <text x={pointer} y={-20}>
          {value.toFixed(0)}
        </text>
        <text x={third} y={140}>
          160
        </text>
        <text x={2 * third} y={140}>
          270
        </text>
      </g>
      <path d={`M${pointer - 10} 0h20l-10 15z`} />
    </svg>
  )
}
