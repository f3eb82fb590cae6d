import { type ReactNode, useRef } from 'react'
import { isDevicePromptSoundOn } from '../../media/speech'
import { playGameSound } from '../scene/sounds'
import { useFrames } from '../scene/useFrames'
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
 * The meadow with its tree and the coins that fall from it. What lies in it stands on a grid of 750 × 1334, one `--u` each:
 * `left: calc(var(--u) * 222)`.
 */
export function TreeScene({ motion, isOn, children }: TreeSceneProps) {
  const crown = useRef<HTMLDivElement>(null)
  const coins = useRef<HTMLDivElement>(null)
  useFrames((elapsed, now) => {
    motion.step(elapsed)
    const wind = Math.sin(now / 1400) * 0.6
    crown.current!.style.rotate = `${motion.sway * 4 + wind}deg`
    drawCoins(coins.current!, motion.coins)
    if (isDevicePromptSoundOn()) for (const sound of motion.sounds) playGameSound(sound)
    motion.sounds.clear()
  }, isOn)
  return (
    <div className={styles.scene}>
      <div className={styles.grid}>
        <div className={styles.trunk} />
        <div className={styles.crown} ref={crown} />
        <div ref={coins} />
        {children}
      </div>
    </div>
  )
}

function drawCoins(layer: HTMLElement, coins: readonly Coin[]) {
  while (layer.childElementCount > coins.length) layer.lastElementChild!.remove()
  for (const [at, { x, y, turn, isLying }] of coins.entries()) {
    const element = (layer.children[at] ?? layer.appendChild(makeCoin())) as HTMLElement
    if (element.dataset.lying) continue
    const width = isLying ? 1 : Math.max(0.12, Math.abs(Math.cos(turn)))
    element.style.transform = `translate(calc(var(--u) * ${x.toFixed(1)}), calc(var(--u) * ${y.toFixed(1)})) scale(${width.toFixed(2)}, ${isLying ? 0.5 : 1})`
    if (isLying) element.dataset.lying = 'true'
  }
}

function makeCoin() {
  const coin = document.createElement('div')
  coin.className = styles.coin!
  return coin
}
