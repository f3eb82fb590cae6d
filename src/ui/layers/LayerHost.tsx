import { useSyncExternalStore } from 'react'
import { PointsRewardHost } from '../overlays/PointsRewardHost'
import { ToastHost } from '../overlays/ToastHost'
import { DrawGuard } from '../states/DrawGuard'
import styles from './LayerHost.module.css'
import { type Layer, layerStack } from './LayerStack'

/** The app's whole surface: every open page and overlay in its order, the toast above all of them. */
export function LayerHost() {
  const layers = useSyncExternalStore(layerStack.subscribe, () => layerStack.layers)
  const topPage = layers.findLastIndex((layer) => layer.kind === 'page')
  return (
    <div className={styles.host}>
      {layers.map((layer, at) => (
        <div
          key={keyOf(layer)}
          className={layer.kind === 'page' ? styles.page : styles.overlay}
          data-covered={at < topPage || undefined}
          inert={at < layers.length - 1}
        >
          <DrawGuard>
            <layer.View />
          </DrawGuard>
        </div>
      ))}
      <PointsRewardHost />
      <ToastHost />
    </div>
  )
}

const keys = new WeakMap<Layer, number>()
let lastKey = 0

function keyOf(layer: Layer): number {
  const key = keys.get(layer) ?? ++lastKey
  keys.set(layer, key)
  return key
}
