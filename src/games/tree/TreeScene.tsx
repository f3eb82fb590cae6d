import { type CSSProperties, type ReactNode, useMemo, useRef } from 'react'
import { isDevicePromptSoundOn } from '../../media/speech'
import { playGameSound } from '../scene/sounds'
import { useFrames } from '../scene/useFrames'
import { drawLeaf, FOOT, growTree, type TreePart } from './growTree'
import type { Coin, TreeMotion } from './TreeMotion'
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
  const settled = useRef(0)
  useFrames((elapsed, now) => {
    motion.step(elapsed)
    swing(tree.current!.children, parts, motion, now / 1000)
    drawLeaves(leaves.current!, motion)
    settled.current = drawCoins(coins.current!, motion.coins, settled.current)
    if (isDevicePromptSoundOn()) for (const sound of motion.sounds) playGameSound(sound)
    motion.sounds.clear()
  }, isOn)
  return (
    <div className={styles.scene} data-still={!isOn}>
      <div className={styles.grid}>
        <div className={styles.sky} />
        <div className={styles.sun} />
        <div className={styles.clouds}>
          <i />
          <i />
          <i />
        </div>
        <div className={styles.hills} />
        <div className={styles.meadow} />
        <div className={styles.shadow} />
        <div className={styles.tree} ref={tree}>
          {parts.map((part, at) => (
            <Part key={at} part={part} />
          ))}
        </div>
        <div className={styles.grass}>
          <i />
          <i />
        </div>
        <div className={styles.leaves} ref={leaves}>
          {motion.leaves.map((_, at) => (
            <i key={at}>
              <svg viewBox="-4 -20 40 40" aria-hidden>
                <path d={drawLeaf(look.kind.leaf, 0, 0, 32, 0)} fill={look.kind.tones[2 + (at % 3)]} />
              </svg>
            </i>
          ))}
        </div>
        <div className={styles.coins} ref={coins} />
        {children}
      </div>
    </div>
  )
}

const units = (value: number) => `calc(var(--u) * ${value})`

/** The browser would paint an `svg` anew whenever it turned, but not what lies in a turning box. */
function Part({ part: { box, joint, shapes } }: { part: TreePart }) {
  const [left, top, width, height] = box
  const style: CSSProperties = {
    left: units(left),
    top: units(top),
    width: units(width),
    height: units(height),
    transformOrigin: `${units(joint[0] - left)} ${units(joint[1] - top)}`,
  }
  return (
    <div style={style}>
      <svg viewBox={box.join(' ')} aria-hidden>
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
  const bend = lean * 0.028 + Math.sin(seconds * 0.9) * 0.004
  for (const [at, { box, joint, give }] of parts.entries()) {
    const wind = Math.sin(seconds * 1.3 + at * 1.1) * 0.012
    const { style } = boxes[at] as HTMLElement
    style.transform = `${move((FOOT[1] - joint[1]) * bend, (joint[0] - FOOT[0]) * bend, box[2], box[3])} rotate(${(bend + give * (sway * 0.05 + wind)).toFixed(4)}rad)`
  }
}

/** So many units on the grid, for a box of this size: what depends on no variable is worked out faster. */
const move = (x: number, y: number, width: number, height = width) =>
  `translate(${((100 * x) / width).toFixed(2)}%, ${((100 * y) / height).toFixed(2)}%)`

function drawLeaves(layer: HTMLElement, { leaves }: TreeMotion) {
  for (const [at, { x, y, turn, life }] of leaves.entries()) {
    const { style } = layer.children[at] as HTMLElement
    style.visibility = life > 0 ? 'visible' : 'hidden'
    if (life > 0) style.transform = `${move(x, y, LEAF)} rotate(${turn.toFixed(0)}deg)`
  }
}

/** Answers how many of the first coins lie there for good, and needn't be looked at again. */
function drawCoins(layer: HTMLElement, coins: readonly Coin[], settled: number): number {
  while (layer.childElementCount > coins.length) layer.lastElementChild!.remove()
  let still = Math.min(settled, coins.length)
  for (let at = still; at < coins.length; at++) {
    const { x, y, turn, isLying } = coins[at]!
    const coin = (layer.children[at] ?? layer.appendChild(document.createElement('i'))) as HTMLElement
    const { style } = coin
    if (!isLying) {
      const width = Math.max(0.14, Math.abs(Math.cos(turn)))
      style.transform = `${move(x, y, COIN)} scaleX(${width.toFixed(2)})`
      continue
    }
    // Hundreds of transforms would cost time in each frame, even if none of them changed.
    coin.dataset.lying = 'true'
    style.transform = ''
    style.left = `${(x / 7.5).toFixed(2)}%`
    style.top = `${(y / 13.34).toFixed(2)}%`
    // The nearer ones hide those behind.
    style.zIndex = String(Math.round(y))
    if (at === still) still++
  }
  return still
}
