import type { SVGProps } from 'react'

/** A face from the side, and the air that flows out of its mouth. */
export function ExhalingPicture(svg: SVGProps<SVGSVGElement>) {
  return (
    <svg viewBox="0 0 216 222" aria-hidden fill="none" strokeLinecap="round" strokeLinejoin="round" {...svg}>
      <path
        fill="#ffd9c2"
        d="M28 222v-52Q10 146 12 104 16 40 74 36q46 0 54 44 1 10-2 16l14 26q2 5-4 7l-8 2 2 9q7 3 5 8l-5 4q3 4 0 8-4 3-2 9 0 15-18 15l-20-3v41z"
      />
      <path
        fill="#28527a"
        d="M24 158Q6 140 6 98 8 28 74 22q44-2 56 40 2 8-8 8-30 0-42-6-2 26-16 34-4-14-14-10-10 6-2 20l-6 6q-10 22-18 44z"
      />
      <path stroke="#28527a" strokeWidth="5" d="M104 96q7 5 14 0" />
      <g stroke="var(--title-blue)" strokeWidth="7">
        <path d="M148 152q16-10 30 0t30 0" />
        <path d="M146 134q14-12 27-4t25-5" />
        <path d="M146 170q14 10 27 4t25 5" />
      </g>
    </svg>
  )
}
