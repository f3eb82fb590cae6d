import type { ReactNode } from 'react'

const LEAF = { fill: 'var(--leaf)', stroke: 'none' }

/** Each tree of the breathing game is taller than the one before; the last one bears beans. */
const trees: readonly ReactNode[] = [
  <>
    <path d="M40 92V54" />
    <path d="M40 68C24 67 17 58 17 47c14 0 23 8 23 21zM40 56c1-14 9-23 24-24 0 13-9 23-24 24z" {...LEAF} />
  </>,
  <>
    <path d="M40 92V52" />
    <circle cx="40" cy="40" r="22" {...LEAF} />
  </>,
  <>
    <path d="M40 92V48M40 70l11-10" />
    <path d="M24 62a16 16 0 0 1-3-31 20 20 0 0 1 38 0 16 16 0 0 1-3 31z" {...LEAF} />
  </>,
  <>
    <path d="M40 92V48M40 74l12-12M40 70L28 60" />
    <path
      d="M20 66A17 17 0 0 1 13 35 18 18 0 0 1 27 14a19 19 0 0 1 27 0 18 18 0 0 1 13 21 17 17 0 0 1-7 31z"
      {...LEAF}
    />
    <g fill="var(--bean)" stroke="none">
      <circle cx="26" cy="38" r="4.5" />
      <circle cx="42" cy="26" r="4.5" />
      <circle cx="55" cy="42" r="4.5" />
      <circle cx="39" cy="52" r="4.5" />
    </g>
  </>,
]

/** `tree` counts from 1. Its colours are `--leaf`, `--trunk` and `--bean`. */
export function TreePicture({ tree }: { tree: number }) {
  return (
    <svg
      viewBox="0 0 80 100"
      aria-hidden
      fill="none"
      stroke="var(--trunk)"
      strokeWidth="5"
      strokeLinecap="round"
    >
      <ellipse cx="40" cy="94" rx="22" ry="4" fill="rgb(0 0 0 / 8%)" stroke="none" />
      {trees[tree - 1]}
    </svg>
  )
}
