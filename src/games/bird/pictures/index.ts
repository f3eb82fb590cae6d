import body from './body.svg'
import chest from './chest.svg'
import clouds1 from './clouds1.svg'
import clouds2 from './clouds2.svg'
import foldedWing from './foldedWing.svg'
import head from './head.svg'
import hills1 from './hills1.svg'
import hills2 from './hills2.svg'
import legs from './legs.svg'
import lid from './lid.svg'
import meadow1 from './meadow1.svg'
import meadow2 from './meadow2.svg'
import mountains1 from './mountains1.svg'
import mountains2 from './mountains2.svg'
import tail from './tail.svg'
import wing from './wing.svg'
import woods1 from './woods1.svg'
import woods2 from './woods2.svg'

/** Strips of scenery, the farthest first. Their pictures take turns, and each fits the edges of the others. */
export interface Layer {
  name: string
  pictures: readonly string[]
  /** Of each picture. */
  width: number
  top: number
  height: number
  /** How far it moves when the meadow moves by 1. */
  speed: number
  /** How far the wind carries it in a second. */
  wind?: number
}

export const layers: readonly Layer[] = [
  { name: 'clouds', pictures: [clouds1, clouds2], width: 1000, top: -20, height: 200, speed: 0.02, wind: 5 },
  { name: 'mountains', pictures: [mountains1, mountains2], width: 1000, top: 130, height: 180, speed: 0.06 },
  { name: 'hills', pictures: [hills1, hills2], width: 1000, top: 190, height: 130, speed: 0.16 },
  { name: 'woods', pictures: [woods1, woods2], width: 1000, top: 200, height: 130, speed: 0.4 },
  { name: 'meadow', pictures: [meadow1, meadow2], width: 1000, top: 280, height: 200, speed: 1 },
]

/** The farther ones first. A part turns at its joint; lengths are those of the whole bird, which is 96 × 80. */
export const birdParts = [
  { name: 'tail', picture: tail, box: [0, 28, 30, 24], joint: [26, 46] },
  { name: 'legs', picture: legs, box: [36, 64, 26, 16], joint: [48, 66] },
  { name: 'body', picture: body, box: [16, 18, 58, 54], joint: [48, 70] },
  { name: 'chest', picture: chest, box: [42, 32, 32, 38], joint: [52, 54] },
  { name: 'head', picture: head, box: [44, 8, 44, 40], joint: [60, 40] },
  { name: 'lid', picture: lid, box: [64, 20, 10, 10], joint: [69, 20] },
  { name: 'foldedWing', picture: foldedWing, box: [12, 32, 44, 30], joint: [50, 38] },
  { name: 'wing', picture: wing, box: [8, -8, 52, 52], joint: [50, 42] },
] as const

export const SIGNS = 2
