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
    for (const pass of passes) for (const stroke of pass.strokes) paintStroke(context, pass, stroke)
  })
}

/** Adds to the drawn picture what a stroke has got since it had so many points. */
export function drawStrokeFrom(
  context: DrawingContext,
  edit: ImageEditorModel,
  stroke: Stroke,
  from: number,
) {
  onPicture(context, edit, () => paintStroke(context, edit.livePass, stroke, from))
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
  { penColour, paintMode }: DrawingController,
  { points, pixel, finished }: Stroke,
  from = 0,
) {
  const [first] = points
  if (!first) return
  if (paintMode === 'mosaic') {
    paintMosaic(context, points, from, PEN * pixel)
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
    context.arc(first.x, first.y, PEN * pixel, 0, 2 * Math.PI)
    context.fillStyle = penColour
    context.fill()
  }
}

/** Covers the way along the points without a gap, however quick the finger was. */
function paintMosaic(context: DrawingContext, points: readonly Point[], from: number, side: number) {
  const squares = new Map<string, Square>()
  for (let at = from; at < points.length; at++) {
    for (const square of squaresBetween(points[at - 1] ?? points[at]!, points[at]!, side)) {
      squares.set(square.join(), square)
    }
  }
  // Between two squares whose edges lie within a pixel the picture would shine through.
  const ground = new Path2D()
  for (const [column, row] of squares.values()) {
    ground.rect((column - 0.5) * side, (row - 0.5) * side, side, side)
  }
  context.fillStyle = MOSAIC[0]![0]!
  context.fill(ground)
  for (const [column, row] of squares.values()) {
    // Each has its colour from its place on the picture, so that strokes which cross make one pattern.
    context.fillStyle = MOSAIC.at(column % 3)!.at(row % 3)!
    context.fillRect((column - 0.5) * side, (row - 0.5) * side, side, side)
  }
}

type Square = readonly [column: number, row: number]

function* squaresBetween(start: Point, end: Point, side: number): Generator<Square> {
  const [right, down] = [end.x - start.x, end.y - start.y]
  const steps = Math.max(1, Math.ceil(Math.hypot(right, down) / side))
  for (let step = 1; step <= steps; step++) {
    const column = Math.round((start.x + (right * step) / steps) / side)
    const row = Math.round((start.y + (down * step) / steps) / side)
    for (let square = 0; square < 9; square++) yield [column + (square % 3), row + Math.floor(square / 3)]
  }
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
