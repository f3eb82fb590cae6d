import type { Ball, Kind, LeafShape, Limb, Look, Point } from './treeLooks'

/** A closed outline with its colour. */
interface Shape {
  outline: string
  fill: string
}

/** What turns as a whole. */
export interface TreePart {
  /** Left, top, width and height on the scene's grid. */
  box: readonly [number, number, number, number]
  /** Where it's held. */
  joint: Point
  /** How much further than the trunk it swings. */
  give: number
  shapes: readonly Shape[]
}

export const FOOT: Point = [375, 985]

/** The parts of a tree, those behind first. It's the same tree each time. */
export function growTree({ kind, isLaden }: Look): TreePart[] {
  const random = seeded(7)
  const clumps = kind.clumps.map(({ joint, balls, isBehind = false }, at) => {
    const shapes = balls.flatMap((ball) => drawBall(kind, ball, isBehind, random))
    if (isLaden && !isBehind) for (const ball of balls) shapes.push(...drawCoins(ball, random))
    const box = boxAround(balls, kind.leafSize)
    return { isBehind, part: { box, joint, give: isBehind ? 0.5 : 1 + (at % 3) * 0.4, shapes } }
  })
  const points = kind.limbs.flatMap(({ curve }) => curve.map(([x, y]): Ball => [x, y, 0, 0]))
  const wood = { box: boxAround(points, 50), joint: FOOT, give: 0, shapes: drawWood(kind) }
  const partsOf = (behind: boolean) =>
    clumps.filter(({ isBehind }) => isBehind === behind).map(({ part }) => part)
  return [...partsOf(true), wood, ...partsOf(false)]
}

function boxAround(balls: readonly Ball[], margin: number): TreePart['box'] {
  const left = Math.min(...balls.map(([x, , width]) => x - width)) - margin
  const right = Math.max(...balls.map(([x, , width]) => x + width)) + margin
  const top = Math.min(...balls.map(([, y, , height]) => y - height)) - margin
  const bottom = Math.max(...balls.map(([, y, , height]) => y + height)) + margin
  return [left, top, right - left, bottom - top]
}

/** The sun stands low on the right. */
const LIGHT: Point = [0.5, -0.86]

/** The whole crown is a ball, too. */
const awayFromSun = (x: number, y: number) =>
  -0.5 * (((x - 375) / 200) * LIGHT[0] + ((y - 480) / 200) * LIGHT[1])

/** Leaves lie like tiles: the lower ones in the shade, the upper ones over them and in the light. */
function drawBall(
  { tones, leaf, leafSize }: Kind,
  [x, y, width, height]: Ball,
  isBehind: boolean,
  random: () => number,
) {
  const shade = isBehind ? 1.6 : awayFromSun(x, y)
  const outlines = tones.map(() => '')
  const toneAt = (tone: number) => Math.max(0, Math.min(tones.length - 1, Math.round(tone - shade)))
  const count = Math.round((width * height * (isBehind ? 6 : 12)) / leafSize ** 2)
  for (let at = 0; at < count; at++) {
    // As seeds stand in a sunflower: even, and without rows. Only the rim is seen of what is behind.
    const far = Math.sqrt(isBehind ? (at + count) / (2 * count) : (at + 0.5) / count)
    const angle = at * 2.4 + random() * 0.5
    const across = far * Math.cos(angle)
    const up = far * Math.sin(angle)
    const light = (across * LIGHT[0] + up * LIGHT[1] + 1) / 2
    const tone = toneAt(light * tones.length - 1 + (random() - 0.5) * 1.4)
    const size = leafSize * (0.75 + random() * 0.5)
    // Outwards, and drooping a little.
    const turn = Math.atan2(up + 0.35, across) + (random() - 0.5) * 1.1
    outlines[tone] += drawLeaf(leaf, x + across * width * 0.92, y + up * height * 0.92, size, turn)
  }
  // What is seen between the leaves.
  const inside = [0.82, 0.6].map((size, tone) => ({
    outline: ellipse(
      x + (1 - size) * width * 0.5,
      y - (1 - size) * height * 0.2,
      width * size,
      height * size,
    ),
    fill: tones[toneAt(tone + 0.4)]!,
  }))
  return [...inside, ...outlines.map((outline, at) => ({ outline, fill: tones[at]! }))]
}

/** Two that hang in the lower half of a ball of leaves. */
function drawCoins([x, y, width, height]: Ball, random: () => number): Shape[] {
  const coins = [-1, 1].map(
    (side): Point => [x + side * width * (0.25 + random() * 0.4), y + height * (random() - 0.35)],
  )
  const discs = (fill: string, radius: number, left = 0, up = 0): Shape => ({
    fill,
    outline: coins
      .map(([x, y]) => ellipse(Math.round(x - left), Math.round(y - up), radius, radius))
      .join(''),
  })
  const holes = coins.map(([x, y]) => `M${Math.round(x) - 6} ${Math.round(y) - 6}h12v12h-12z`).join('')
  return [
    discs('#8a4a08', 23, 0, -3),
    discs('#e8930f', 22),
    discs('#ffe27a', 18, 1, 1),
    discs('#ffc02b', 16.5),
    { fill: '#b96a08', outline: holes },
  ]
}

export function drawLeaf(
  { points, isRound }: LeafShape,
  x: number,
  y: number,
  size: number,
  turn: number,
): string {
  const cos = Math.cos(turn) * size
  const sin = Math.sin(turn) * size
  const outline = points.map(
    ([along, across]) =>
      `${Math.round(x + along * cos - across * sin)} ${Math.round(y + along * sin + across * cos)}`,
  )
  return `M${outline.at(-1)}${isRound ? 'Q' : 'L'}${outline.join(' ')}z`
}

/** Boughs grow out of the trunk without a seam: all shades come first, then all wood, then what lies on it. */
function drawWood({ limbs, bark }: Kind): Shape[] {
  const [shade, wood, light] = bark
  const draw = (fill: string, from: number, to: number): Shape => ({
    fill,
    outline: limbs.map((limb) => drawLimb(limb, from, to)).join(''),
  })
  return [draw(shade, -1, 1), draw(wood, -0.55, 1), draw(shade, -0.2, -0.1), draw(light, 0.4, 0.85)]
}

/** The strip of a limb between two of its sides, -1 being the left one and 1 the right one. */
function drawLimb({ curve, width }: Limb, from: number, to: number): string {
  const steps = Array.from({ length: 21 }, (_, at) => at / 20)
  // What lies on the wood begins with a tip.
  const isInner = from > -1 && to < 1
  const side = (which: number) =>
    steps.map((t): Point => {
      const [x, y] = bezier(curve, t)
      const [nextX, nextY] = bezier(curve, t + 0.01)
      const long = Math.hypot(nextX - x, nextY - y)
      // Roots spread at the foot.
      const half = (width[0] + (width[1] - width[0]) * t) / 2 + (width[0] > 40 ? 34 * Math.exp(-t * 14) : 0)
      const far = half * (isInner ? to + (which - to) * Math.min(1, t * 4) : which)
      return [x - ((nextY - y) / long) * far, y + ((nextX - x) / long) * far]
    })
  const points = [...side(from), ...side(to).reverse()]
  return `M${points.map(([x, y]) => `${round(x)} ${round(y)}`).join('L')}z`
}

function bezier([a, b, c, d]: Limb['curve'], t: number): Point {
  const s = 1 - t
  const at = (axis: 0 | 1) =>
    s ** 3 * a[axis] + 3 * s * s * t * b[axis] + 3 * s * t * t * c[axis] + t ** 3 * d[axis]
  return [at(0), at(1)]
}

const ellipse = (x: number, y: number, width: number, height: number) =>
  `M${x - width} ${y}a${width} ${height} 0 1 0 ${2 * width} 0a${width} ${height} 0 1 0 ${-2 * width} 0z`

const round = (value: number) => Math.round(value * 2) / 2

/** Random numbers that are the same each time. */
function seeded(seed: number): () => number {
  let state = seed
  return () => {
    state = (state * 16807) % 2147483647
    return state / 2147483647
  }
}
