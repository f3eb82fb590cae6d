import styles from './CoughAbilityGauge.module.css'
import { coughAbilityPosition } from './coughAbility'

const third = 220

/** Grades a cough's peak flow (L/min): too weak, weak, or strong enough to clear the airways. */
export function CoughAbilityGauge({ value }: { readonly value: number }) {
  const pointer = coughAbilityPosition(value) * 3 * third
  return (
    <svg
      viewBox="-30 -50 720 170"
      role="img"
      aria-label={`${value.toFixed(0)} L/min`}
      className={styles.gauge}
    >
      <path d="M220 24H24a24 24 0 0 0 0 48H220z" fill="#ff0200" />
      <path d="M220 24H440V72H220z" fill="#ffba01" />
      <path d="M440 24H636a24 24 0 0 1 0 48H440z" fill="#94d418" />
      <g className={styles.band}>
        <text x={third / 2}>咳嗽能力不足</text>
        <text x={1.5 * third}>存在分泌物清除障碍</text>
        <text x={2.5 * third}>有效咳嗽</text>
      </g>
      <g className={styles.number}>
        <text x={pointer} y={-12}>
          {value.toFixed(0)}
        </text>
        <text x={third} y={100}>
          160
        </text>
        <text x={2 * third} y={100}>
          270
        </text>
      </g>
      <path d={`M${pointer - 10} 0h20l-10 15z`} />
    </svg>
  )
}
