import { type ReactNode, useMemo, useRef } from 'react'
import { isDevicePromptSoundOn } from '../../media/speech'
import { playGameSound } from '../scene/sounds'
import { useFrames } from '../scene/useFrames'
import { drawLeaf, FOOT, growTree, type TreePart } from './growTree'
import { type Coin, CROWN, type TreeMotion } from './TreeMotion'
import styles from './TreeScene.module.css'
import { lookOf } from './treeLooks'

/** How large they are on the grid. */
const LEAF = 40
const COIN = 58

interface TreeSceneProps {
  motion: TreeMotion
  /** 0 is a sapling, and up to 8 the trees grow richer. */
  difficulty: number
  isOn: boolean
  children?: ReactNode
}

/**
 * A meadow in the low sun, with its tree and the coins that fall from it. All that lies on it has its place on a grid of
 * 750 × 1334, one `--u` each: `left: calc(var(--u) * 222)`.
 */
export function TreeScene({ motion, difficulty, isOn, children }: TreeSceneProps) {
  const look = lookOf(difficulty)
  const parts = useMemo(() => growTree(look), [look])
  const tree = useRef<HTMLDivElement>(null)
  const leaves = useRef<HTMLDivElement>(null)
  const coins = useRef<HTMLDivElement>(null)
  const drawn = useRef<DrawnCoins>({ of: motion.coins, settled: 0 })
  useFrames((elapsed, now) => {
    motion.step(elapsed)
    swing(tree.current!.children, parts, motion, now / 1000)
    drawLeaves(leaves.current!, motion)
    drawn.current = drawCoins(coins.current!, motion.coins, drawn.current)
    for (const sound of motion.sounds) if (isDevicePromptSoundOn()) playGameSound(sound)
    motion.sounds.clear()
  }, isOn)
  return (
    <div className={styles.scene} data-still={!isOn}>
      <div className={styles.grid}>
        <div className={styles.sky} />
        <div className={styles.sun} />
        <div className={styles.clouds}>
          <div className={styles.cloud} />
          <div className={styles.cloud} />
          <div className={styles.cloud} />
        </div>
        <div className={styles.hills} />
        <div className={styles.meadow} />
        <div className={styles.shadow} />
        <div className={styles.tree} ref={tree}>
          {parts.map((part, at) => (
            <Part key={at} {...part} />
          ))}
        </div>
        <div>
          <div className={styles.tuft} />
          <div className={styles.tuft} />
        </div>
        <div ref={leaves}>
          {motion.leaves.map((_, at) => (
            <div key={at} className={styles.leaf}>
              <svg viewBox="-4 -20 40 40" aria-hidden>
                <path d={drawLeaf(look.kind.leaf, 0, 0, 32, 0)} fill={look.kind.tones[2 + (at % 3)]} />
              </svg>
            </div>
          ))}
        </div>
        <div className={styles.coins} ref={coins} />
        {children}
      </div>
    </div>
  )
}

const percent = (value: number, whole: number) => `${((100 * value) / whole).toFixed(2)}%`

/**
 * The browser would paint an `svg` anew whenever it turned, but not what lies in a turning box. And whatever moves says
 * nothing in terms of `--u`, so that its style is worked out quickly.
 */
function Part({ box: [left, top, width, height], shapes }: TreePart) {
  const style = {
    left: percent(left, 750),
    top: percent(top, 1334),
    width: percent(width, 750),
    height: percent(height, 1334),
  }
  return (
    <div className={styles.part} style={style}>
      <svg viewBox={`${left} ${top} ${width} ${height}`} aria-hidden>
        {shapes.map(({ outline, fill }, at) => (
          <path key={at} d={outline} fill={fill} />
        ))}
      </svg>
    </div>
  )
}

/**
 * The trunk bends from its foot and takes the crown along, whose parts turn at their joints, no two alike. Boxes that turn
 * within one that turns would be painted anew each time.
 */
function swing(
  boxes: HTMLCollection,
  parts: readonly TreePart[],
  { lean, sway }: TreeMotion,
  seconds: number,
) {
  const bend = lean * 0.038 + Math.sin(seconds * 0.9) * 0.004
  for (const [at, { box, joint, give }] of parts.entries()) {
    const [left, top, width, height] = box
    const [x, y] = joint
    const wind = Math.sin(seconds * 1.3 + at * 1.1) * 0.012
    const turn = bend + give * (sway * 0.075 + wind)
    const [far, deep] = [x - left, y - top]
    const moved = move(far + (FOOT[1] - y) * bend, deep + (x - FOOT[0]) * bend, width, height)
    const { style } = boxes[at] as HTMLElement
    style.transform = `${moved} rotate(${turn.toFixed(4)}rad) ${move(-far, -deep, width, height)}`
  }
}

/** So many units on the grid, for a box of this size. */
const move = (x: number, y: number, width: number, height = width) =>
  `translate(${percent(x, width)}, ${percent(y, height)})`

function drawLeaves(layer: HTMLElement, { leaves }: TreeMotion) {
  for (const [at, { x, y, turn, life }] of leaves.entries()) {
    const { style } = layer.children[at] as HTMLElement
    style.transform = life > 0 ? `${move(x, y, LEAF)} rotate(${turn.toFixed(0)}deg)` : 'scale(0)'
  }
}

interface DrawnCoins {
  of: readonly Coin[]
  /** So many of the first ones lie there for good, and needn't be looked at again. */
  settled: number
}

function drawCoins(layer: HTMLElement, coins: readonly Coin[], drawn: DrawnCoins): DrawnCoins {
  const isNew = coins !== drawn.of
  if (isNew) layer.replaceChildren()
  let settled = isNew ? 0 : drawn.settled
  for (let at = settled; at < coins.length; at++) {
    const { x, y, turn, isLying } = coins[at]!
    const coin = (layer.children[at] ?? layer.appendChild(makeCoin())) as HTMLElement
    const { style } = coin
    if (!isLying) {
      // It comes out from between the leaves.
      const size = Math.min(1, (y - CROWN.bottom) / 70)
      const width = size * Math.max(0.14, Math.abs(Math.cos(turn)))
      style.transform = `${move(x, y, COIN)} scale(${width.toFixed(2)}, ${size.toFixed(2)})`
      continue
    }
    // Hundreds of transforms would cost time in each frame, even if none of them changed.
    coin.dataset.lying = 'true'
    style.transform = ''
    style.left = percent(x, 750)
    style.top = percent(y, 1334)
    // The nearer ones hide those behind.
    style.zIndex = String(Math.round(y))
    if (at === settled) settled++
  }
  return { of: coins, settled }
}

function makeCoin() {
  const coin = document.createElement('div')
  coin.className = styles.coin!
  return coin
}
