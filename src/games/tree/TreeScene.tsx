import { type CSSProperties, type ReactNode, useMemo, useRef } from 'react'
import { isDevicePromptSoundOn } from '../../media/speech'
import { playGameSound } from '../scene/sounds'
import { useFrames } from '../scene/useFrames'
import { drawLeaf, growTree, lookOf, type TreePart } from './growTree'
import type { Coin, TreeMotion } from './TreeMotion'
import styles from './TreeScene.module.css'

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
  const tree = useRef<HTMLDivElement>(null)
  const leaves = useRef<HTMLDivElement>(null)
  const coins = useRef<HTMLDivElement>(null)
  useFrames((elapsed, now) => {
    motion.step(elapsed)
    swing(tree.current!, motion, now / 1000)
    drawLeaves(leaves.current!, motion)
    drawCoins(coins.current!, motion.coins)
    if (isDevicePromptSoundOn()) for (const sound of motion.sounds) playGameSound(sound)
    motion.sounds.clear()
  }, isOn)
  const look = lookOf(difficulty)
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
        <Tree key={difficulty} look={look} ref={tree} />
        <div className={styles.grass}>
          <i />
          <i />
        </div>
        <div className={styles.leaves} ref={leaves}>
          {motion.leaves.map((_, at) => (
            <svg key={at} viewBox="-4 -16 40 32" aria-hidden>
              <path d={drawLeaf(look.kind.leaf, 0, 0, 32, 0)} fill={look.kind.tones[2 + (at % 3)]} />
            </svg>
          ))}
        </div>
        <div className={styles.coins} ref={coins} />
        {children}
      </div>
    </div>
  )
}

function Tree({ look, ref }: { look: ReturnType<typeof lookOf>; ref: React.Ref<HTMLDivElement> }) {
  const { wood, clumps } = useMemo(() => growTree(look), [look])
  return (
    <div className={styles.tree} ref={ref}>
      {clumps
        .filter(({ isBehind }) => isBehind)
        .map((clump, at) => (
          <Part key={at} part={clump} />
        ))}
      <Part part={wood} />
      {clumps
        .filter(({ isBehind }) => !isBehind)
        .map((clump, at) => (
          <Part key={at} part={clump} />
        ))}
    </div>
  )
}

const units = (value: number) => `calc(var(--u) * ${value})`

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
    <svg viewBox={box.join(' ')} style={style} aria-hidden>
      {shapes.map(({ outline, fill }, at) => (
        <path key={at} d={outline} fill={fill} />
      ))}
    </svg>
  )
}

/** The trunk bends from its foot, and each part of the crown turns at its own joint, a little later than the one before. */
function swing(tree: HTMLElement, { lean, sway }: TreeMotion, seconds: number) {
  tree.style.transform = `rotate(${(lean * 1.6 + Math.sin(seconds * 0.9) * 0.25).toFixed(3)}deg)`
  for (const [at, part] of [...tree.children].entries()) {
    const wind = Math.sin(seconds * 1.3 + at * 1.1) * 0.7
    const turn = sway * (3 + (at % 3)) + wind
    ;(part as SVGElement).style.transform = `rotate(${turn.toFixed(3)}deg)`
  }
}

function drawLeaves(layer: HTMLElement, { leaves }: TreeMotion) {
  for (const [at, { x, y, turn, life }] of leaves.entries()) {
    const { style } = layer.children[at] as SVGElement
    style.visibility = life > 0 ? 'visible' : 'hidden'
    if (life > 0)
      style.transform = `translate(${units(Math.round(x))}, ${units(Math.round(y))}) rotate(${turn.toFixed(0)}deg)`
  }
}

function drawCoins(layer: HTMLElement, coins: readonly Coin[]) {
  while (layer.childElementCount > coins.length) layer.lastElementChild!.remove()
  for (const [at, coin] of coins.entries()) {
    const element = (layer.children[at] ?? layer.appendChild(document.createElement('i'))) as HTMLElement
    if (element.dataset.lying) continue
    const { x, y, turn, isLying } = coin
    const place = `translate(${units(Math.round(x))}, ${units(Math.round(y))})`
    if (isLying) {
      element.dataset.lying = 'true'
      element.style.transform = `${place} rotate(${Math.round(Math.sin(turn) * 16)}deg)`
      element.style.zIndex = String(Math.round(y))
    } else element.style.transform = `${place} scaleX(${Math.max(0.14, Math.abs(Math.cos(turn))).toFixed(2)})`
  }
}
