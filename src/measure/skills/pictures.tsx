import type { SVGProps } from 'react'

type PictureProps = SVGProps<SVGSVGElement>

const SKIN = '#ffd9c2'
const HAIR = '#28527a'

/** Somebody who sits and breathes; the air flows to them or from them. */
export function BreathingPerson({ inhaling, ...svg }: PictureProps & { inhaling: boolean }) {
  const air = inhaling
    ? 'M4 34q14-8 30 4M2 52q16-6 30 0M6 70q14 0 26-7'
    : 'M34 38q-14-12-30-4M32 52q-14-6-30 0M32 63q-12 7-26 7'
  const tips = inhaling
    ? 'M28 31l6 7-9 1M26 46l6 6-7 4M25 61l7 2-3 7'
    : 'M11 29l-7 5 8 4M8 47l-6 5 7 4M13 64l-7 6 9 4'
  return (
    <svg viewBox="0 0 140 120" aria-hidden fill="none" strokeLinecap="round" strokeLinejoin="round" {...svg}>
      <g stroke="currentColor" strokeWidth="3">
        <path d={air + tips} />
        <path d={air + tips} transform="matrix(-1 0 0 1 140 0)" />
      </g>
      <path fill="#2f7ed8" d="M18 102q6-20 34-20h36q28 0 34 20 2 10-12 10H30q-14 0-12-10z" />
      <path fill="var(--gradient-blue)" d="M50 92q-6-22 2-36 4-7 18-7t18 7q8 14 2 36z" />
      <path stroke="var(--title-blue)" strokeWidth="9" d="M51 60q-12 12-16 32M89 60q12 12 16 32" />
      <circle cx="34" cy="95" r="5.5" fill={SKIN} />
      <circle cx="106" cy="95" r="5.5" fill={SKIN} />
      <path fill={SKIN} d="M64 40h12v10q-6 5-12 0z" />
      <circle cx="70" cy="30" r="14" fill={SKIN} />
      <path fill={HAIR} d="M55 31q-1-17 15-17t15 17q-4-9-15-9t-15 9z" />
      <circle cx="70" cy="11" r="5" fill={HAIR} />
      <path stroke={HAIR} strokeWidth="1.5" d="M62 31q2 2 4 0M74 31q2 2 4 0M67 37q3 2 6 0" />
    </svg>
  )
}

export function MoneyTree(svg: PictureProps) {
  return (
    <svg viewBox="0 0 140 120" aria-hidden {...svg}>
      <path fill="#b27a4b" d="M62 114q6-20 4-46h10q-2 26 6 46z" />
      <g fill="#4cba84">
        <circle cx="44" cy="54" r="24" />
        <circle cx="98" cy="54" r="24" />
      </g>
      <circle cx="71" cy="38" r="30" fill="#67cc99" />
      <g fill="#ffc93d" stroke="#f0a11c" strokeWidth="2.5">
        <circle cx="70" cy="28" r="8" />
        <circle cx="46" cy="48" r="8" />
        <circle cx="96" cy="50" r="8" />
        <circle cx="72" cy="58" r="8" />
        <circle cx="108" cy="106" r="8" />
      </g>
    </svg>
  )
}

export function FlyingBird(svg: PictureProps) {
  return (
    <svg viewBox="0 0 140 120" aria-hidden {...svg}>
      <path fill="#fff" d="M14 104a12 12 0 0 1 12-12 16 16 0 0 1 30-4 13 13 0 0 1 18 16z" />
      <path fill="#e0771b" d="M24 62l-14-6 4 14-6 8 20-4z" />
      <path fill="#ff9d45" d="M22 70q12-30 46-30 10-16 28-12 14 4 14 20-2 36-44 38-28 0-44-16z" />
      <path fill="#ffb870" d="M40 58q-8-30-4-46 26 8 38 40 0 16-16 16-12 0-18-10z" />
      <path fill="#f7c531" d="M109 40l18 6-18 6z" />
      <circle cx="97" cy="41" r="4" fill="#28527a" />
    </svg>
  )
}
