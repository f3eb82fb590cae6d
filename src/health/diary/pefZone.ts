type PefZone = 'red' | 'yellow' | 'green' | 'black'

/** The zone whose colour the back end names. Only the variability can be black. */
export function zoneOf(colour: string | undefined, mayBeBlack = false): PefZone {
  if (colour === 'red' || colour === 'green' || (mayBeBlack && colour === 'black')) return colour
  return 'yellow'
}
