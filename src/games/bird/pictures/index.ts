import clouds1 from '../../scene/pictures/clouds1.svg'
import clouds2 from '../../scene/pictures/clouds2.svg'
import hills1 from '../../scene/pictures/hills1.svg'
import hills2 from '../../scene/pictures/hills2.svg'
import mountains1 from '../../scene/pictures/mountains1.svg'
import mountains2 from '../../scene/pictures/mountains2.svg'
import woods1 from '../../scene/pictures/woods1.svg'
import woods2 from '../../scene/pictures/woods2.svg'
import body from './body.svg'
import chest from './chest.svg'
import farWing from './farWing.svg'
import foldedWing from './foldedWing.svg'
import front1 from './front1.svg'
import front2 from './front2.svg'
import grass1 from './grass1.svg'
import grass2 from './grass2.svg'
import head from './head.svg'
import legs from './legs.svg'
import lid from './lid.svg'
import meadow1 from './meadow1.svg'
import meadow2 from './meadow2.svg'
import tail from './tail.svg'
import wing from './wing.svg'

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
  /** How many degrees it bends in the wind. */
  sway?: number
}

export const layers: readonly Layer[] = [
  // Only upright screens show these.
  {
    name: 'highest',
    pictures: [clouds2, clouds1],
    width: 1000,
    top: -500,
    height: 180,
    speed: 0.01,
    wind: 3,
  },
  { name: 'high', pictures: [clouds1, clouds2], width: 1400, top: -300, height: 252, speed: 0.03, wind: 7 },
  { name: 'clouds', pictures: [clouds1, clouds2], width: 1000, top: -20, height: 180, speed: 0.02, wind: 5 },
  { name: 'mountains', pictures: [mountains1, mountains2], width: 1000, top: 110, height: 200, speed: 0.06 },
  { name: 'hills', pictures: [hills1, hills2], width: 1000, top: 190, height: 140, speed: 0.16 },
  { name: 'woods', pictures: [woods1, woods2], width: 1000, top: 200, height: 130, speed: 0.4 },
  { name: 'meadow', pictures: [meadow1, meadow2], width: 1000, top: 285, height: 200, speed: 1 },
  { name: 'grass', pictures: [grass1, grass2], width: 870, top: 296, height: 50, speed: 1, sway: 5 },
]

/** Lies before the bird. */
export const nearest: Layer = {
  name: 'front',
  pictures: [front1, front2],
  width: 1000,
  top: 320,
  height: 40,
  speed: 1.4,
  sway: 7,
}

/** As many as are seen at once. */
export const SIGNS = 2

/** The farther ones first. A part turns at its joint; lengths are those of the whole bird, which is 96 × 80. */
export const birdParts = [
  { name: 'farWing', picture: farWing, box: [6, -20, 60, 66], joint: [56, 42] },
  { name: 'tail', picture: tail, box: [-4, 32, 34, 28], joint: [27, 50] },
  { name: 'legs', picture: legs, box: [36, 62, 28, 18], joint: [49, 64] },
  { name: 'body', picture: body, box: [14, 18, 62, 56], joint: [48, 72] },
  { name: 'chest', picture: chest, box: [42, 32, 34, 40], joint: [52, 56] },
  { name: 'head', picture: head, box: [42, 4, 48, 42], joint: [58, 42] },
  { name: 'lid', picture: lid, box: [62, 19, 13, 13], joint: [58, 42] },
  { name: 'foldedWing', picture: foldedWing, box: [6, 32, 50, 34], joint: [51, 40] },
  { name: 'wing', picture: wing, box: [0, -20, 60, 66], joint: [51, 42] },
] as const
