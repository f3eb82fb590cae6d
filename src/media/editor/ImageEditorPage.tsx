/*
 * Shows the picture being edited and turns pointer events into calls on the model, which holds the
 * editing state. The page is measured after it is laid out, and the boxes go to the model as the
 * layout that its point conversions and the drawing count on. Finger positions go in through
 * touch, move and release. What comes of them returns by two ways: the model's general
 * notification renders the components, while drawingChanged and textsChanged paint straight onto
 * one canvas without a render.
 */
import { Trash2 } from 'lucide-react'
import { type PointerEvent, useLayoutEffect, useRef } from 'react'
import { pageModule } from '../../navigation/Page'
import type { Listeners } from '../../platform/Listeners'
import { LoadingSpinner } from '../../ui/controls/LoadingSpinner'
import { useStatusBarColour } from '../../ui/layers/statusBar'
import { takeFocus } from '../../ui/layers/takeFocus'
import { pageDrawn } from '../../ui/overlays/toast'
import { useModel } from '../../ui/useModel'
import { type Draw, drawPicture, drawTexts } from './drawEdit'
import { BottomBar, TopBar } from './EditorBars'
import { ImageEditorModel } from './ImageEditorModel'
import styles from './ImageEditorPage.module.css'

function ImageEditorPage({ model }: { model: ImageEditorModel }) {
  const { picture, texts, dragged, isOverDeleteZone, isWriting } = useModel(model)
  const page = useRef<HTMLDivElement>(null)
  const heading = useRef<HTMLHeadingElement>(null)
  const pictureArea = useRef<HTMLDivElement>(null)
  const deleteZone = useRef<HTMLDivElement>(null)
  useStatusBarColour('#000000')
  useLayoutEffect(() => {
    takeFocus(heading.current!)
    pageDrawn.notify()
  }, [])
  useLayoutEffect(() => {
    const measure = () => {
      const { offsetWidth: width, offsetHeight: height } = page.current!
      const [picture, zone] = [pictureArea.current!, deleteZone.current!].map(boxOf)
      model.setLayout({ width, height, picture: picture!, deleteZone: zone! })
    }
    // A ResizeObserver also reports once when it starts to observe, so the first layout comes from
    // here and measure needs no call of its own. Until then the model's layout is all zeros.
    const observer = new ResizeObserver(measure)
    observer.observe(page.current!)
    observer.observe(pictureArea.current!)
    return () => observer.disconnect()
  }, [model])
  // Chrome would take a quick stroke for a push at the page, and the next tap for the wish to stop that.
  useLayoutEffect(() => {
    page.current!.addEventListener('touchmove', (event) => event.preventDefault(), { passive: false })
  }, [])

  // The delete zone stays in the document even when it isn't shown, because measure needs its box
  // before a text is dragged there.
  const makesRoom = isWriting || !!dragged
  return (
    <div
      className={styles.page}
      ref={page}
      onPointerDown={(event) => {
        model.touch(event.pointerId, pointsOf(event)[0]!)
        // A mouse may leave the page in the middle of a stroke.
        if (event.target instanceof HTMLCanvasElement) event.target.setPointerCapture(event.pointerId)
      }}
      onPointerMove={(event) => model.move(event.pointerId, pointsOf(event))}
      onPointerUp={(event) => model.release(event.pointerId, true)}
      onPointerCancel={(event) => model.release(event.pointerId, false)}
    >
      <h1 className={styles.title} ref={heading} tabIndex={-1}>
        编辑图片
      </h1>
      <Layer model={model} draw={drawPicture} changed={model.drawingChanged} />
      <div className={styles.picture} ref={pictureArea}>
        {!picture && <LoadingSpinner />}
      </div>
      <TopBar model={model} away={makesRoom} />
      <BottomBar model={model} away={makesRoom} />
      <div
        className={styles.deleteZone}
        ref={deleteZone}
        data-shown={makesRoom || undefined}
        data-over={isOverDeleteZone || undefined}
      >
        <Trash2 size={32} aria-hidden />
        {isOverDeleteZone ? '释放以删除' : '拖动到这里删除'}
      </div>
      {texts.length > 0 && <Layer model={model} draw={drawTexts} changed={model.textsChanged} />}
    </div>
  )
}

interface LayerProps {
  readonly model: ImageEditorModel
  readonly draw: Draw
  readonly changed: Listeners<Draw | undefined>
}

/** Covers the page. Strokes and texts have a layer each, so that neither has to be drawn anew for the other. */
function Layer({ model, draw, changed }: LayerProps) {
  const canvas = useRef<HTMLCanvasElement>(null)
  const { width, height } = model.layout
  // Setting a canvas's width or height wipes it and resets its context, so this must run only when
  // the size really changes. Draw and changed are therefore a module function and a field of the
  // model; a function made inline would empty and repaint the canvas with every render.
  useLayoutEffect(() => {
    const element = canvas.current!
    element.width = Math.round(width * devicePixelRatio)
    element.height = Math.round(height * devicePixelRatio)
    const context = element.getContext('2d')!
    const drawAll = () => {
      // Replaces the transform instead of adding to it, so repeated runs don't multiply the scale.
      // With a ratio of 3, a page 360 wide has 1080 canvas pixels, yet the drawing still counts to
      // 360.
      context.setTransform(devicePixelRatio, 0, 0, devicePixelRatio, 0, 0)
      context.clearRect(0, 0, width, height)
      draw(context, model)
    }
    // The text layer is mounted only once there is a text, so the notification of the first one
    // finds no subscriber here. This call draws it.
    drawAll()
    // A phone may take the canvas's memory away while another app is in use.
    element.addEventListener('contextrestored', drawAll)
    // An addition is painted over what is there, which keeps a long stroke from being drawn whole
    // with every move.
    const unsubscribe = changed.subscribe((addition) => (addition ? addition(context, model) : drawAll()))
    return () => {
      element.removeEventListener('contextrestored', drawAll)
      unsubscribe()
    }
  }, [model, draw, changed, width, height])
  return <canvas ref={canvas} className={styles.layer} style={{ width, height }} aria-hidden />
}

/**
 * Offsets count from the offset parent. They match the points of pointsOf only as long as the page
 * element is that parent for both boxes.
 */
function boxOf({ offsetLeft: x, offsetTop: y, offsetWidth: width, offsetHeight: height }: HTMLElement) {
  return { x, y, width, height }
}

/** Where the finger has been since the last event, as the page counts. */
function pointsOf({ currentTarget, nativeEvent }: PointerEvent<HTMLElement>) {
  const { left, top } = currentTarget.getBoundingClientRect()
  // The browser may bundle several moves into one event; taking them all keeps quick strokes
  // round. The list can be empty, as on a press, and then the event itself is the one point, so
  // callers can rely on at least one.
  const moves = nativeEvent.getCoalescedEvents()
  return (moves.length > 0 ? moves : [nativeEvent]).map(({ clientX, clientY }) => ({
    x: clientX - left,
    y: clientY - top,
  }))
}

export default pageModule(ImageEditorModel, ImageEditorPage)
