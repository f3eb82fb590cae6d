import { GuardedPageModel } from '../../navigation/GuardedPageModel'
import { Listeners } from '../../platform/Listeners'
import { log } from '../../platform/log'
import { showToast } from '../../ui/overlays/toast'
import { chooseText } from './chooseText'
import { DrawingController, type PaintMode } from './DrawingController'
import { type Draw, drawEdit, drawStrokeFrom } from './drawEdit'
import { loadPicture, type Picture } from './loadPicture'
import { Place, type Point } from './Place'
import { palette } from './palette'
import { isTouched, type TextItem } from './TextItem'

export type EditorTool = 'non' | 'brush' | 'text' | 'flip' | 'rotated' | 'mosaic'

interface Box extends Point {
  readonly width: number
  readonly height: number
}

/** Where things lie on the page. */
interface EditorLayout {
  readonly width: number
  readonly height: number
  readonly picture: Box
  readonly deleteZone: Box
}

const NOWHERE: Box = { x: 0, y: 0, width: 0, height: 0 }

/** What the finger on the page does. */
interface Gesture {
  move(points: readonly Point[]): void
  end(lifted: boolean): void
}

/**
 * The edited picture is what was done to it: passes of drawing, texts, turns. `drawEdit` draws that. Strokes and texts
 * count in pixels of the picture from its centre, so they stay on it however it's turned and wherever the page shows it.
 */
export class ImageEditorModel extends GuardedPageModel<{ image: Blob }, File> {
  picture?: Picture
  layout: EditorLayout = { width: 0, height: 0, picture: NOWHERE, deleteZone: NOWHERE }
  tool: EditorTool = 'non'
  quarterTurns = 0
  mirrored = false
  /** From the lowest to the one that is drawn on. Of those before, the older lie above the newer. */
  passes: readonly DrawingController[] = [new DrawingController(palette[0].colour)]
  texts: readonly TextItem[] = []
  dragged?: TextItem
  isOverDeleteZone = false
  isWriting = false

  /** What is to be drawn in addition; without it everything is to be drawn anew. */
  readonly drawingChanged = new Listeners<Draw | undefined>()
  readonly textsChanged = new Listeners<Draw | undefined>()

  private gesture?: Gesture
  private pointerId?: number

  override async start() {
    super.start()
    try {
      this.picture = await loadPicture(this.args.image)
      this.redraw()
    } catch (error) {
      if (this.disposed) return
      log('picture not read', error)
      showToast('图片无法打开')
      this.close()
    }
  }

  override get isBegun(): boolean {
    return this.texts.length > 0 || this.passes.some(({ strokes }) => strokes.length > 0)
  }

  /** The one that is being drawn on. */
  get livePass(): DrawingController {
    return this.passes.at(-1)!
  }

  /** Whether a finger draws. */
  get isDrawing(): boolean {
    return this.tool === 'brush' || this.tool === 'mosaic'
  }

  /** Where the picture lies on the page: as large as fits, but never enlarged. */
  get place(): Place {
    const { x, y, width, height } = this.layout.picture
    const size = [this.picture?.width ?? 1, this.picture?.height ?? 1]
    const [across, down] = this.quarterTurns % 2 ? size.reverse() : size
    const scale = Math.min(1, width / across!, height / down!)
    return new Place(x + width / 2, y + height / 2, scale, this.quarterTurns)
  }

  setLayout(layout: EditorLayout) {
    // The keyboard makes the page lower for a while.
    if (this.isWriting && layout.width === this.layout.width) return
    this.layout = layout
    this.redraw()
  }

  /** Turning, mirroring and writing happen with every tap. */
  selectTool(tool: EditorTool) {
    this.tool = tool
    if (tool === 'brush') this.setPaintMode('normal')
    if (tool === 'mosaic') this.setPaintMode('mosaic')
    if (tool === 'text') this.openTextEntry()
    if (tool === 'flip') this.toggleFlip()
    if (tool === 'rotated') this.rotateQuarterTurn()
    this.notify()
  }

  selectColour(colour: string) {
    if (colour !== this.livePass.penColour) this.startDrawingPass(colour)
  }

  private setPaintMode(mode: PaintMode) {
    const { penColour, paintMode } = this.livePass
    if (mode !== paintMode) this.startDrawingPass(penColour, mode)
  }

  private startDrawingPass(colour: string, mode?: PaintMode) {
    this.passes = [this.livePass, ...this.passes.slice(0, -1), new DrawingController(colour, mode)]
    this.redraw()
  }

  undoStroke() {
    this.livePass.undoStroke()
    this.redraw()
  }

  /** Mirrors the picture with what hides parts of it, but not what is drawn on it. */
  private toggleFlip() {
    this.mirrored = !this.mirrored
    this.redraw()
  }

  private rotateQuarterTurn() {
    this.turn(this.quarterTurns + 1)
  }

  resetRotation() {
    this.turn(0)
  }

  private turn(quarterTurns: number) {
    this.quarterTurns = quarterTurns
    for (const text of this.texts) this.keepInSight(text)
    this.redraw()
  }

  /** A text that lay beside the picture may be beyond the page once that is turned. */
  private keepInSight(item: TextItem) {
    const { x, y, width, height } = this.layout.picture
    const centre = this.place.outside(item.place.outside({ x: item.width / 2, y: item.height / 2 }))
    this.moveText(item, centre, {
      x: Math.min(Math.max(centre.x, x), x + width),
      y: Math.min(Math.max(centre.y, y), y + height),
    })
  }

  private moveText(item: TextItem, from: Point, to: Point) {
    const [before, now] = [this.place.within(from), this.place.within(to)]
    item.place = item.place.movedBy(now.x - before.x, now.y - before.y)
  }

  private async openTextEntry() {
    this.isWriting = true
    const item = await chooseText()
    this.isWriting = false
    if (item) this.texts = [...this.texts, { ...item, place: this.place.placeWithin(item.place) }]
    this.redraw()
  }

  private redraw() {
    this.drawingChanged.notify(undefined)
    this.textsChanged.notify(undefined)
    this.notify()
  }

  /** A finger touches the page. Others do nothing as long as it's there. */
  touch(pointerId: number, at: Point) {
    if (this.gesture || !this.picture) return
    const { place } = this
    const text = this.texts.findLast((item) => isTouched(item, place.within(at), 1 / place.scale))
    if (text) this.gesture = this.dragText(text, at)
    else if (this.isDrawing && isWithin(this.layout.picture, at)) this.gesture = this.drawStroke(at)
    this.pointerId = pointerId
  }

  move(pointerId: number, points: readonly Point[]) {
    if (pointerId === this.pointerId) this.gesture?.move(points)
  }

  /** The finger was lifted, or something else has taken the touch away. */
  release(pointerId: number, lifted: boolean) {
    if (pointerId !== this.pointerId) return
    this.gesture?.end(lifted)
    this.gesture = undefined
  }

  private drawStroke(start: Point): Gesture {
    const { livePass } = this
    const stroke = livePass.beginStroke(1 / this.place.scale)
    const isMirrored = livePass.paintMode === 'mosaic' && this.mirrored
    const onPicture = (point: Point) => {
      const { x, y } = this.place.within(point)
      return { x: isMirrored ? -x : x, y }
    }
    const add = (points: readonly Point[]) => {
      const from = stroke.points.length
      stroke.points.push(...points)
      this.drawingChanged.notify(drawStrokeFrom(stroke, from))
    }
    add([onPicture(start)])
    return {
      move: (points) => add(points.map(onPicture)),
      end: () => {
        stroke.finished = true
        add(stroke.points.slice(-1))
        this.notify()
      },
    }
  }

  private dragText(item: TextItem, start: Point): Gesture {
    let from = start
    return {
      move: (points) => {
        const to = points.at(-1)!
        this.moveText(item, from, to)
        from = to
        this.setDragged(item, isWithin(this.layout.deleteZone, to))
        this.textsChanged.notify(undefined)
      },
      end: (lifted) => {
        if (lifted && this.isOverDeleteZone) this.texts = this.texts.filter((other) => other !== item)
        this.setDragged(undefined, false)
        this.textsChanged.notify(undefined)
      },
    }
  }

  private setDragged(item: TextItem | undefined, isOverDeleteZone: boolean) {
    if (item === this.dragged && isOverDeleteZone === this.isOverDeleteZone) return
    this.dragged = item
    this.isOverDeleteZone = isOverDeleteZone
    this.notify()
  }

  /** Closes with what the page shows. Where no picture can be made of it, all stays as it is. */
  readonly exportEditedImage = () =>
    this.once(async () => {
      try {
        const canvas = new OffscreenCanvas(this.layout.width, this.layout.height)
        drawEdit(canvas.getContext('2d')!, this)
        const png = await canvas.convertToBlob()
        // Those who take it know it by this ending, though it's a PNG.
        this.close(new File([png], `${Date.now()}.jpg`, { type: png.type }))
      } catch (error) {
        log('edited picture not made', error)
        showToast('图片生成失败，请重试')
      }
    })
}

const isWithin = ({ x, y, width, height }: Box, at: Point) =>
  at.x > x && at.x < x + width && at.y > y && at.y < y + height
