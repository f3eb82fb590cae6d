/*
 * Draws a bean as layers of one SVG, each painted over the one before: a dark outline shape, a
 * slightly smaller skin that leaves the outline showing as a rim, a half-transparent shadow and a
 * white highlight. The highlight's last segment has no length, and its round cap turns it into a
 * dot. `Shine` supplies the gradients for the first two layers.
 */
import { useId } from 'react'
import { Shine } from './Shine'

/** A breathing bean: what users earn and pay with. As high as the text beside it, unless a size is given. */
export function Bean({ size = 'calc(1.15em * var(--text-scale))' }: { size?: number | string }) {
  // `url(#…)` looks an id up in the whole document, so each bean needs its own; the endings `edge`
  // and `skin` keep its two gradients apart.
  const id = useId()
  return (
    <svg viewBox="0 0 48 48" width={size} height={size} aria-hidden style={{ verticalAlign: '-0.2em' }}>
      <Shine id={`${id}edge`} colours={['#e39a12', '#a65200']} />
      <Shine id={`${id}skin`} colours={['#ffe98a', '#ffc233', '#f39100']} />
      <path
        fill={`url(#${id}edge)`}
        d="M13 8C19 2 30 1 38 5c8 4 9 14 4 19-4 4-9 3-12 6s-2 8-6 12C18 48 7 46 4 36 1 26 6 15 13 8z"
      />
      <path
        fill={`url(#${id}skin)`}
        d="M14 9.200C19.700 3.500 29.900 2.600 37.200 6.300c7 3.500 8 12.400 3.900 16.500-3.700 3.700-8.700 2.900-12 6.100-3.300 3.200-2.100 8.200-5.900 12C17.700 46.400 8 44.700 5.300 35.600 2.600 26.500 7.400 15.800 14 9.200z"
      />
      <path
        fill="#d87400"
        opacity=".55"
        d="M42.300 15.500c-.3 3-1.600 5.300-3.300 6.600-3.600 2.700-8.300 2.200-11.600 5.400-3.300 3.300-2.400 8.300-5.600 11.500-2.700 2.700-6.800 3.500-10.300 2 4.200 3 9.200 2.100 12-.7 3.500-3.500 2.600-8.500 5.800-11.700 3.400-3.200 8.300-2.300 11.900-5.900 1.700-1.700 2.200-4.600 1.100-7.200z"
      />
      <path
        fill="none"
        stroke="#fff"
        strokeWidth="3.700"
        strokeLinecap="round"
        opacity=".9"
        d="M10 27.500c.7-6.300 4.200-12 10-15.500m5.800-2.100v0"
      />
    </svg>
  )
}
