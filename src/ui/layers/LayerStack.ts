import type { ComponentType } from 'react'
import { Listeners } from '../../platform/Listeners'

/** Something that lies over the rest of the app: a page or an overlay. */
export interface Layer {
  readonly kind: 'page' | 'overlay'
  readonly View: ComponentType
  /** The app's dialogs above this page look like its world: a class that brings their frame and the theme's colours. */
  readonly dialogLook?: string
  /** The back key was pressed while this layer was on top. It closes itself, asks, or does nothing. */
  back(): void
  /** Called once, when the layer has left the stack, whoever took it out. */
  removed(): void
  /** A page now lies above this one, or no longer. */
  covered?(): void
  uncovered?(): void
}

/** All open pages and overlays, bottom to top. */
class LayerStack {
  layers: readonly Layer[] = []
  private readonly changed = new Listeners()
  readonly subscribe = this.changed.subscribe

  get top(): Layer | undefined {
    return this.layers.at(-1)
  }

  get topPage(): Layer | undefined {
    return this.layers.findLast((layer) => layer.kind === 'page')
  }

  has(layer: Layer): boolean {
    return this.layers.includes(layer)
  }

  set(layers: readonly Layer[]) {
    const gone = this.layers.filter((layer) => !layers.includes(layer))
    const { topPage, layers: before } = this
    this.layers = layers
    this.changed.notify()
    for (const layer of gone) layer.removed()
    if (topPage === this.topPage) return
    if (topPage && this.has(topPage)) topPage.covered?.()
    if (this.topPage && before.includes(this.topPage)) this.topPage.uncovered?.()
  }

  add(layer: Layer) {
    this.set([...this.layers, layer])
  }

  /** Puts another page, or none, in the place of a page, whose dialogs go with it. What was opened above it stays. */
  replacePage(page: Layer, ...others: Layer[]) {
    const at = this.layers.indexOf(page)
    if (at < 0) return
    const above = this.layers.slice(at + 1)
    const nextPage = above.findIndex((layer) => layer.kind === 'page')
    this.set([...this.layers.slice(0, at), ...others, ...(nextPage < 0 ? [] : above.slice(nextPage))])
  }

  /** Taking out what is already gone does nothing. */
  remove(layer: Layer) {
    if (this.has(layer)) this.set(this.layers.filter((other) => other !== layer))
  }
}

export const layerStack = new LayerStack()
