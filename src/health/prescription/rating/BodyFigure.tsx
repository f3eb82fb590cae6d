import styles from './BodyFigure.module.css'

/** Each part with its code, as seen in a mirror. */
const parts = [
  [0, 'M60 4a22 24 0 0 1 9 46v8h-18v-8a22 24 0 0 1 9-46z'],
  [1, 'M30 62q-14 2-16 20l-8 62q-2 12 5 14 7 1 9-10l12-52z'],
  [2, 'M90 62q14 2 16 20l8 62q2 12-5 14-7 1-9-10l-12-52z'],
  [3, 'M34 61h52l-2 84q0 8-8 8h-32q-8 0-8-8z'],
  [4, 'M37 156h21l-3 148q0 12-8 12-7 0-8-12z'],
  [5, 'M83 156h-21l3 148q0 12 8 12 7 0 8-12z'],
] as const

/** A body on which what hurts is marked. */
export function BodyFigure({ marked }: { marked: readonly number[] }) {
  return (
    <svg className={styles.figure} viewBox="0 0 120 320" aria-hidden>
      {parts.map(([code, path]) => (
        <path key={code} d={path} data-marked={marked.includes(code)} />
      ))}
    </svg>
  )
}
