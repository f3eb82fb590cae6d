import { useId } from 'react'
import { gold } from '../../ui/emblems/metals'
import { Shine } from '../../ui/emblems/Shine'

/** Something to do for beans: a list to tick off, or a star for what is special. */
export function TaskEmblem({ isSpecial, size }: { isSpecial: boolean; size: number | string }) {
  return (
    <svg viewBox="0 0 48 48" width={size} height={size} aria-hidden>
      {isSpecial ? <Star /> : <Checklist />}
    </svg>
  )
}

function Checklist() {
  const id = useId()
  return (
    <>
      <Shine id={id} colours={['#6cc0ff', '#2f7fe0']} />
      <rect fill="#1f5cab" x="8" y="7" width="33" height="39" rx="5.500" />
      <rect fill={`url(#${id})`} x="7" y="5" width="33" height="39" rx="5.500" />
      <path fill="#dbe6f0" d="M13 12h23v28H13z" />
      <path fill="#fff" d="M11.500 10.500h23v28h-23z" />
      <rect fill={gold.edge} x="15.500" y="2.500" width="16" height="9.500" rx="3" />
      <rect fill={gold.face} x="15.500" y="1.500" width="16" height="9" rx="3" />
      <path fill={gold.light} d="M18 3.500h7v2h-7z" />
      <g fill="none" strokeWidth="3" strokeLinecap="round" strokeLinejoin="round">
        <path stroke="#2fa35c" d="M15 19.500l2.500 2.500 4.500-5M15 30.500l2.500 2.500 4.500-5" />
        <path stroke="#b9c8d6" d="M26 20h5M26 31h5" />
      </g>
    </>
  )
}

function Star() {
  const id = useId()
  return (
    <>
      <Shine id={id} colours={[gold.light, gold.face, gold.shade]} />
      <path
        fill={`url(#${id})`}
        stroke={gold.edge}
        strokeWidth="2"
        strokeLinejoin="round"
        d="M24 4l6.200 12.600 13.800 2-10 9.700 2.400 13.700L24 35.500 11.600 42 14 28.300l-10-9.700 13.800-2z"
      />
      <path
        fill={gold.shade}
        opacity=".45"
        d="M24 24V35.500L11.600 42zM24 24l20-5.400-10 9.700zM24 24l12.400 18L24 35.500z"
      />
      <path
        fill="none"
        stroke="#fff"
        strokeWidth="2.400"
        strokeLinecap="round"
        opacity=".9"
        d="M10 20.500l9-1.300 3-6"
      />
    </>
  )
}
