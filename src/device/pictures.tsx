import type { SVGProps } from 'react'
import type { TrainerShape } from './trainerModels'

type PictureProps = SVGProps<SVGSVGElement>

function Picture({ children, ...svg }: PictureProps) {
  return (
    <svg viewBox="0 0 64 64" aria-hidden fill="none" stroke="#fff" strokeWidth="2" {...svg}>
      {children}
    </svg>
  )
}

const BODY = 'var(--gradient-blue)'
const DARK = 'var(--title-blue)'
const SCREEN = { fill: '#fff', stroke: 'none' }

/** A trainer: one kind stands on the desk with its mouthpiece aside, the other lies in the hand. */
export function TrainerPicture({ shape, ...svg }: PictureProps & { shape: TrainerShape }) {
  if (shape === 'desk') {
    return (
      <Picture {...svg}>
        <rect x="40" y="14" width="18" height="12" rx="4" fill={DARK} />
        <rect x="10" y="8" width="34" height="48" rx="9" fill={BODY} />
        <rect x="16" y="15" width="22" height="18" rx="3" {...SCREEN} />
        <path d="M19 26l4-5 4 7 3-4h5" stroke={DARK} />
        <circle cx="27" cy="44" r="5" {...SCREEN} />
      </Picture>
    )
  }
  return (
    <Picture {...svg}>
      <rect x="25" y="4" width="14" height="16" rx="4" fill={DARK} />
      <rect x="18" y="16" width="28" height="44" rx="12" fill={BODY} />
      <rect x="24" y="24" width="16" height="13" rx="3" {...SCREEN} />
      <circle cx="32" cy="47" r="4" {...SCREEN} />
    </Picture>
  )
}

/** The clip on a finger. */
export function OximeterPicture(svg: PictureProps) {
  return (
    <Picture {...svg}>
      <path d="M4 27h18a7 7 0 0 1 0 14H4z" fill="#ffd9c2" />
      <rect x="16" y="12" width="42" height="19" rx="9" fill={BODY} />
      <rect x="16" y="33" width="42" height="19" rx="9" fill={DARK} />
      <rect x="25" y="17" width="22" height="9" rx="2" {...SCREEN} />
      <path d="M28 22h4l2-3 3 5 2-2h5" stroke={DARK} />
    </Picture>
  )
}

/** The meter with its cuff. */
export function BloodPressurePicture(svg: PictureProps) {
  return (
    <Picture {...svg}>
      <path d="M42 44c10 0 12-6 10-14" stroke={DARK} strokeWidth="3" />
      <rect x="38" y="8" width="20" height="24" rx="6" fill={DARK} />
      <rect x="6" y="20" width="38" height="36" rx="7" fill={BODY} />
      <rect x="12" y="26" width="26" height="15" rx="3" {...SCREEN} />
      <path d="M25 38l-5-5a2.8 2.8 0 0 1 5-3 2.8 2.8 0 0 1 5 3z" fill={DARK} stroke="none" />
      <circle cx="25" cy="48" r="3" {...SCREEN} />
    </Picture>
  )
}
