/*
 * Draws a golden cup with a star on a wooden base. Later shapes cover earlier ones, so the handles
 * and the stem come before the bowl, which hides where they join it. The colours of the metal come
 * from `gold`, and `Shine` blends three of them across the bowl.
 */
import { useId } from 'react'
import { gold } from './metals'
import { Shine } from './Shine'

/**
 * Both handles, mirrored about x = 24. The path is stroked twice, 5 wide in the edge colour and
 * then 2.6 in the face colour, which leaves a rim of 1.2 on either side, as wide as the bowl's
 * outline.
 */
const handles = 'M12 9H5c0 9 4 14 11 15.500M36 9h7c0 9-4 14-11 15.500'

/** What can be won. */
export function Cup({ size }: { size: number | string }) {
  const id = useId()
  const { light, face, shade, edge } = gold
  return (
    <svg viewBox="0 0 48 48" width={size} height={size} aria-hidden>
      <Shine id={id} colours={[light, face, shade]} />
      <g fill="none" strokeLinejoin="round">
        <path stroke={edge} strokeWidth="5" d={handles} />
        <path stroke={face} strokeWidth="2.600" d={handles} />
      </g>
      <path fill={shade} d="M20.500 30h7l1.500 8H19z" />
      <path fill={edge} opacity=".5" d="M20.500 30h7l.5 3h-8z" />
      <g stroke={edge} strokeWidth="1.200" strokeLinejoin="round">
        <path fill={`url(#${id})`} d="M11 4h26v9c0 10-5 18-13 18S11 23 11 13z" />
        <path fill={light} d="M10 3.200h28v3.400H10z" />
      </g>
      <path
        fill="#fff"
        opacity=".9"
        d="M24 10.500l2.100 4.300 4.700.7-3.400 3.300.8 4.700-4.200-2.200-4.200 2.200.8-4.700-3.400-3.300 4.700-.7z"
      />
      <path
        fill="none"
        stroke="#fff"
        strokeWidth="2"
        strokeLinecap="round"
        opacity=".7"
        d="M14.500 10v4c0 4.500 1.200 8 3 10.500"
      />
      <rect fill="#7a4526" x="13" y="37.500" width="22" height="8" rx="1.500" />
      <path
        fill="#a2653b"
        d="M14.500 37.500h19A1.500 1.500 0 0 1 35 39v1H13v-1a1.500 1.500 0 0 1 1.500-1.500z"
      />
      <rect fill={face} x="19" y="41" width="10" height="2.600" rx=".6" />
    </svg>
  )
}
