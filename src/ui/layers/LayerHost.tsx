import { useCallback, useState, useSyncExternalStore } from 'react'
import { PointsRewardHost } from '../overlays/PointsRewardHost'
import { ToastHost } from '../overlays/ToastHost'
import styles from './LayerHost.module.css'
import { type Layer, layerStack } from './LayerStack'
import { LayerSurface } from './LayerSurface'

/** The app's whole surface: every open page and overlay in its order, the toast above all of them. */
export function LayerHost() {
  const { open, drawn, drop } = useDrawnLayers()
  const [atStart] = useState(open)
  const topPage = drawn.findLastIndex((layer) => layer.kind === 'page' && open.includes(layer))
  return (
    <div
      className={styles.host}
      // The second tap of a double tap, which reaches no layer, leaves the keyboard that has just come up.
      onPointerDown={(event) => {
        if (event.target === event.currentTarget) event.preventDefault()
      }}
    >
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
      <PointsRewardHost />
      <ToastHost />
    </div>
  )
}

/** The open layers and, until they have left the screen, those that were closed before the user's eyes. */
function useDrawnLayers() {
  const layers = useSyncExternalStore(layerStack.subscribe, () => layerStack.layers)
  const [{ open, drawn }, setLayers] = useState({ open: layers, drawn: layers })
  if (layers !== open) setLayers({ open: layers, drawn: layersToDraw(layers, open, drawn) })
  const drop = useCallback((gone: Layer) => {
    setLayers(({ open, drawn }) => ({ open, drawn: drawn.filter((layer) => layer !== gone) }))
  }, [])
  return { open, drawn, drop }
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
