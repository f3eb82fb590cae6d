/**
 * What lies over a page is a `choose…` if it answers something and a `show…` if not, in a file of that name; only yes or no
 * comes from `askUser`, or from a condition around it such as `acceptsLoss`.
 */
import { type ReactNode, useLayoutEffect, useRef } from 'react'
import { type Layer, layerStack } from '../layers/LayerStack'
import { takeFocus } from '../layers/takeFocus'
import styles from './overlay.module.css'

interface OverlayOptions {
  /** Whether the back key closes it. */
  allowBack?: boolean
  /** Whether a tap beside it closes it. */
  barrierDismissible?: boolean
  barrierColor?: string
  place?: 'center' | 'bottom'
}

/** What lies over a page: a dialog, a sheet, the loading box. It closes only itself, and only once. */
export class Overlay<T = void> implements Layer {
  readonly kind = 'overlay'
  /** Settles when the overlay is gone, with what it was closed with, if anything. */
  readonly closed: Promise<T | undefined>
  private value?: T
  private settle!: (value: T | undefined) => void

  constructor(
    private readonly draw: (overlay: Overlay<T>) => ReactNode,
    private readonly options: OverlayOptions,
  ) {
    this.closed = new Promise((resolve) => {
      this.settle = resolve
    })
  }

  get isOpen(): boolean {
    return layerStack.has(this)
  }

  readonly close = (value?: T) => {
    if (!this.isOpen) return
    this.value = value
    layerStack.remove(this)
  }

  back() {
    if (this.options.allowBack ?? true) this.close()
  }

  removed() {
    this.settle(this.value)
  }

  readonly View = () => {
    const { barrierDismissible = true, barrierColor, place = 'center' } = this.options
    const content = useRef<HTMLDivElement>(null)
    useLayoutEffect(() => {
      const dialog = content.current!.firstElementChild
      if (!(dialog instanceof HTMLElement)) return
      dialog.tabIndex = -1
      takeFocus(dialog)
    }, [])
    return (
      <div className={styles.root} data-place={place}>
        <div
          className={styles.barrier}
          style={{ background: barrierColor }}
          onClick={barrierDismissible ? () => this.close() : undefined}
          aria-hidden
        />
        <div className={styles.content} ref={content}>
          {this.draw(this)}
        </div>
      </div>
    )
  }
}

/** Shows anything above the current page. */
export function showModalDialog<T = void>(
  draw: (overlay: Overlay<T>) => ReactNode,
  options: OverlayOptions = {},
): Overlay<T> {
  const overlay = new Overlay(draw, options)
  layerStack.add(overlay)
  return overlay
}
