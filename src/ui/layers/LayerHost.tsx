import { useCallback, useState, useSyncExternalStore } from 'react'
import { PointsRewardHost } from '../overlays/PointsRewardHost'
import { ToastHost } from '../overlays/ToastHost'
import styles from './LayerHost.module.css'
import { type Layer, layerStack } from './LayerStack'
import { LayerSurface } from './LayerSurface'

/** The app's whole surface: every open page and overlay in its order, the toast above all of them. */
export function LayerHost() {
  const { open, drawn, turns, drop } = useDrawnLayers()
  const [atStart] = useState(open)
  const topPage = drawn.findLastIndex((layer) => layer.kind === 'page' && open.includes(layer))
  return (
    <div className={styles.host}>
      {drawn.map((layer, at) => (
        <LayerSurface
          key={keyOf(layer)}
          layer={layer}
          covered={at < topPage}
          onTop={layer === open.at(-1)}
          closed={!open.includes(layer)}
          atStart={atStart.includes(layer)}
          onGone={drop}
        />
      ))}
      {turns > 0 && (
        <div
          key={turns}
          className={styles.guard}
          data-above={open.at(-1)?.kind}
          // The keyboard that has just come up stays.
          onPointerDown={(event) => event.preventDefault()}
          aria-hidden
        />
      )}
      <PointsRewardHost />
      <ToastHost />
    </div>
  )
}

/** The open layers and, until they have left the screen, those that were closed before the user's eyes. */
function useDrawnLayers() {
  const layers = useSyncExternalStore(layerStack.subscribe, () => layerStack.layers)
  // How often another layer has come to the top.
  const [{ open, drawn, turns }, setLayers] = useState({ open: layers, drawn: layers, turns: 0 })
  if (layers !== open)
    setLayers({
      open: layers,
      drawn: layersToDraw(layers, open, drawn),
      turns: turns + (layers.at(-1) === open.at(-1) ? 0 : 1),
    })
  const drop = useCallback((gone: Layer) => {
    setLayers((state) => ({ ...state, drawn: state.drawn.filter((layer) => layer !== gone) }))
  }, [])
  return { open, drawn, turns, drop }
}

function layersToDraw(open: readonly Layer[], before: readonly Layer[], drawn: readonly Layer[]) {
  // A new first page takes the place of everything.
  if (open[0] !== before[0]) return open
  const topPage = before.findLastIndex((layer) => layer.kind === 'page')
  const hidden = before.slice(0, topPage)
  const stay = drawn.filter((layer) => open.includes(layer) || !hidden.includes(layer))
  const layers = [...open]
  for (const [at, layer] of stay.entries()) {
    if (!open.includes(layer)) layers.splice(layers.indexOf(stay[at - 1]!) + 1, 0, layer)
  }
  return layers
}

const keys = new WeakMap<Layer, number>()
let lastKey = 0

function keyOf(layer: Layer): number {
  const key = keys.get(layer) ?? ++lastKey
  keys.set(layer, key)
  return key
}
