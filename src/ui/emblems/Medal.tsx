const metals = [
  { light: '#ffe27a', face: '#ffc21f', edge: '#d98a00' },
  { light: '#f4f7fb', face: '#cfd8e3', edge: '#8696a8' },
  { light: '#ffd2a8', face: '#e79a5c', edge: '#a95f25' },
]

/** For the first three places, from 1. */
export function Medal({ place, size = 30 }: { place: number; size?: number | string }) {
  const metal = metals[place - 1] ?? metals[2]!
  return (
    <svg viewBox="0 0 32 36" width={size} height={size} role="img" aria-label={`第${place}名`}>
      <path d="M8 1h6l4 12h-6zM24 1h-6l-4 12h6z" fill="#4a90e2" />
      <circle cx="16" cy="22" r="12" fill={metal.edge} />
      <circle cx="16" cy="21.300" r="10.500" fill={metal.face} />
      <path
        d="M8 18a9 9 0 0 1 9-5.500"
        fill="none"
        stroke={metal.light}
        strokeWidth="2"
        strokeLinecap="round"
      />
      <text x="16" y="26" textAnchor="middle" fontSize="13" fontWeight="700" fill="#5b3310">
        {place}
      </text>
    </svg>
  )
}
