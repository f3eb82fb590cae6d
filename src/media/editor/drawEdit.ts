import type { DrawingController, Stroke } from './DrawingController'
import type { ImageEditorModel } from './ImageEditorModel'
import type { DrawingContext, Point } from './Place'
import { TEXT_MARGIN } from './TextItem'

const PEN = 5
/** Up to so many points are a dot. */
const DOT = 3
/** The squares of the mosaic, column by column. Nothing shines through: it's there to hide names and faces. */
const MOSAIC = [
  ['#bdbdbd', '#cfcfcf', '#9e9e9e'],
  ['#e0e0e0', '#bdbdbd', '#8c8c8c'],
  ['#cfcfcf', '#e0e0e0', '#bdbdbd'],
]

export type Draw = (context: DrawingContext, edit: ImageEditorModel) => void

/** Draws the whole page as it's edited: the same for the screen, in two layers, and for the picture that comes out. */
export function drawEdit(context: DrawingContext, edit: ImageEditorModel) {
  drawPicture(context, edit)
  drawTexts(context, edit)
}

/** The picture with all that is drawn on it. */
export function drawPicture(context: DrawingContext, edit: ImageEditorModel) {
  const { picture, mirrored, passes } = edit
  if (!picture) return
  onPicture(context, edit, () => {
    const { image, width, height } = picture
    context.save()
    context.scale(mirrored ? -1 : 1, 1)
    context.imageSmoothingQuality = 'high'
    context.drawImage(image, -width / 2, -height / 2, width, height)
    context.restore()
    for (const pass of passes) for (const stroke of pass.strokes) paintStroke(context, edit, pass, stroke)
  })
}

/** Adds to the drawn picture what a stroke has got since it had so many points. */
export function drawStrokeFrom(stroke: Stroke, from: number): Draw {
  return (context, edit) =>
    onPicture(context, edit, () => paintStroke(context, edit, edit.livePass, stroke, from))
}

/** Draws with the picture's centre as the origin, never beyond its place on the page. */
function onPicture(context: DrawingContext, { layout, place }: ImageEditorModel, draw: () => void) {
  const { x, y, width, height } = layout.picture
  context.save()
  context.beginPath()
  context.rect(x, y, width, height)
  context.clip()
  place.enter(context)
  draw()
  context.restore()
}

function paintStroke(
  context: DrawingContext,
  { mirrored }: ImageEditorModel,
  { penColour, paintMode }: DrawingController,
  { points, pixel, finished }: Stroke,
  from = 0,
) {
  if (paintMode === 'mosaic') {
    context.save()
    // It stays on what it hides.
    context.scale(mirrored ? -1 : 1, 1)
    paintMosaic(context, points, from, PEN * pixel)
    context.restore()
    return
  }
  context.beginPath()
  if (points.length > DOT) {
    for (const { x, y } of points.slice(from > DOT ? from - 1 : 0)) context.lineTo(x, y)
    context.strokeStyle = penColour
    context.lineWidth = PEN * pixel
    context.lineCap = 'round'
    context.lineJoin = 'round'
    context.stroke()
  } else if (finished) {
    const { x, y } = points[0]!
    context.arc(x, y, PEN * pixel, 0, 2 * Math.PI)
    context.fillStyle = penColour
    context.fill()
  }
}

/** Covers the way along the points without a gap, however quick the finger was. */
function paintMosaic(context: DrawingContext, points: readonly Point[], from: number, side: number) {
  context.fillStyle = mosaicOf(context, side)
  context.imageSmoothingEnabled = false
  for (let at = from; at < points.length; at++) {
    const end = points[at]!
    const start = points[at - 1] ?? end
    const [right, down] = [end.x - start.x, end.y - start.y]
    const steps = Math.max(1, Math.ceil(Math.hypot(right, down) / side))
    for (let step = 1; step <= steps; step++) {
      const column = Math.round((start.x + (right * step) / steps) / side)
      const row = Math.round((start.y + (down * step) / steps) / side)
      // With half a pixel more on each side nothing shines through where two strokes meet.
      context.fillRect((column - 0.6) * side, (row - 0.6) * side, 3.2 * side, 3.2 * side)
    }
  }
}

/** Each square has its place and colour on the picture, so that strokes which cross make one pattern. */
function mosaicOf(context: DrawingContext, side: number): CanvasPattern {
  const tile = new OffscreenCanvas(3, 3)
  const squares = tile.getContext('2d')!
  for (const [column, colours] of MOSAIC.entries()) {
    for (const [row, colour] of colours.entries()) {
      squares.fillStyle = colour
      squares.fillRect(column, row, 1, 1)
    }
  }
  const pattern = context.createPattern(tile, 'repeat')!
  pattern.setTransform({ a: side, d: side, e: -side / 2, f: -side / 2 })
  return pattern
}

/** The texts, which may lie anywhere on the page. The one that is being moved has a frame. */
export function drawTexts(context: DrawingContext, { place, texts, dragged }: ImageEditorModel) {
  for (const item of texts) {
    const { text, style, width, height } = item
    context.save()
    place.enter(context)
    item.place.enter(context)
    context.font = style.font
    context.fillStyle = style.colour
    context.textBaseline = 'middle'
    text.split('\n').forEach((line, at) => {
      context.fillText(line, TEXT_MARGIN, TEXT_MARGIN + (at + 0.5) * style.lineHeight)
    })
    if (item === dragged) {
      context.setLineDash([4, 4])
      context.strokeStyle = '#fff'
      context.lineWidth = 2
      context.strokeRect(0, 0, width, height)
    }
    context.restore()
  }
}
