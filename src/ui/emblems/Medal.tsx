/*
 * Draws a medal on a blue ribbon, in the metal and with the figure of its place. The ribbon comes
 * first so that the discs cover its lower end; the discs shrink from rim to face, and the engraved
 * figure lies on top. The two gradients get ids of their own from `useId`, so that several medals
 * can stand on one page.
 */
import { useId } from 'react'
import { bronze, gold, silver } from './metals'
import { Shine } from './Shine'

/**
 * In order of place, first to third. The figures are open lines, made visible by a stroke and not
 * by a fill.
 */
const places = [
  { metal: gold, figure: 'M16 21.500l5-4v16' },
  { metal: silver, figure: 'M15 21.500c0-6.500 10-6.500 10 0 0 4.500-10 7.500-10 12h10.500' },
  {
    metal: bronze,
    figure: 'M15 19c2-3 9-2.700 9 2 0 3-2.500 4.200-5 4.200 3 0 5.800 1.200 5.800 4.300 0 5-8 5.300-10.300 2',
  },
]

/** For the first three places, from 1. */
export function Medal({ place, size }: { place: number; size: number | string }) {
  const id = useId()
  // Place 1 is index 0. A place outside 1 to 3 finds no entry and gets the third one.
  const { metal, figure } = places[place - 1] ?? places[2]!
  const { light, face, shade, edge, ink } = metal
  return (
    <svg viewBox="0 0 40 43" width={size} height={size} role="img" aria-label={`第${place}名`}>
      <Shine id={`${id}rim`} colours={[face, edge]} />
      <Shine id={`${id}face`} colours={[light, face, shade]} />
      <path fill="#2f7fe0" d="M8 0h12l5 14-10 4z" />
      <path fill="#4f9df5" d="M32 0H20l-5 14 10 4z" />
      <path fill="#fff" opacity=".85" d="M11.800 0h3.600l6 16h-3.600zM28.200 0h-3.600l-6 16h3.600z" />
      <circle fill={`url(#${id}rim)`} cx="20" cy="26" r="16.800" />
      <circle fill={edge} opacity=".45" cx="20" cy="25.700" r="13.500" />
      <circle fill={`url(#${id}face)`} cx="20" cy="26.300" r="13.100" />
      <g fill="none" strokeLinecap="round" strokeLinejoin="round">
        <path
          stroke="#fff"
          strokeWidth="1.700"
          opacity=".85"
          d="M5.200 23.500A15.200 15.200 0 0 1 15.500 11.600"
        />
        <path stroke={ink} strokeWidth="3.800" d={figure} />
      </g>
    </svg>
  )
}
