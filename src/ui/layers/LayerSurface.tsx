import { memo, useLayoutEffect, useMemo, useRef } from 'react'
import { DrawGuard } from '../states/DrawGuard'
import styles from './LayerHost.module.css'
import type { Layer } from './LayerStack'
import { MeetsStatusBar } from './statusBar'
import { takeFocus } from './takeFocus'

interface LayerSurfaceProps {
  layer: Layer
  /** A page lies above it. */
  covered: boolean
  onTop: boolean
  /** It's no longer open: what is left is its way off the screen. */
  closed: boolean
  /** The app has begun with it: nobody can have tapped anything before. */
  atStart: boolean
  onGone: (layer: Layer) => void
}

/** Where one layer is drawn. What happens to the others never draws its view anew. */
export const LayerSurface = memo(({ layer, covered, onTop, closed, atStart, onGone }: LayerSurfaceProps) => {
  const surface = useRef<HTMLDivElement>(null)
  const lastFocus = useRef<{ element: HTMLElement; visible: boolean }>(null)
  const view = useMemo(
    () => (
      <DrawGuard>
        <layer.View />
      </DrawGuard>
    ),
    [layer],
  )

  // A screen reader goes on where it was. A field would bring the keyboard up again.
  useLayoutEffect(() => {
    const last = lastFocus.current
    if (onTop && last && !last.element.matches('input, textarea')) takeFocus(last.element, last.visible)
  }, [onTop])

  // What is beneath is neither drawn nor moves by itself, but a film would go on speaking.
  useLayoutEffect(() => {
    if (!covered) return
    for (const film of surface.current!.querySelectorAll<HTMLMediaElement>('video, audio')) film.pause()
  }, [covered])

  useLayoutEffect(() => {
    if (!closed) return
    const movements = surface.current!.getAnimations().map(({ finished }) => finished)
    Promise.allSettled(movements).then(() => onGone(layer))
  }, [closed, layer, onGone])

  // Screen readers know what `inert` means; tools that look for roles, such as our tests, don't yet.
  return (
    <div
      ref={surface}
      className={layer.kind === 'page' ? styles.page : styles.overlay}
      data-covered={covered || undefined}
      data-closed={closed || undefined}
      data-at-start={atStart || undefined}
      inert={!onTop}
      aria-hidden={covered || closed || undefined}
      onFocusCapture={({ target }) => {
        lastFocus.current = { element: target, visible: target.matches(':focus-visible') }
      }}
    >
      <MeetsStatusBar value={!covered && !closed}>{view}</MeetsStatusBar>
    </div>
  )
})
