import type { DrawingController, Stroke } from './DrawingController'
import type { ImageEditorModel } from './ImageEditorModel'
import type { DrawingContext } from './Place'
import { TEXT_MARGIN } from './TextItem'

const PEN = 5
/** Up to so many points are a dot. */
const DOT = 3
/** The squares of one touch of the mosaic, column by column. */
const MOSAIC = [
  ['#00000042', '#9e9e9e80', '#00000061'],
  ['#0000001f', '#00000042', '#00000073'],
  ['#9e9e9e80', '#0000001f', '#00000042'],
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
  { points, pixel, earlier, finished }: Stroke,
  from = 0,
) {
  const [first] = points
  if (!first) return
  if (paintMode === 'mosaic') {
    points.forEach(({ x, y }, at) => {
      if (at >= from && (earlier + at) % 2 === 0) paintMosaic(context, x, y, PEN * pixel)
    })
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

function paintMosaic(context: DrawingContext, x: number, y: number, side: number) {
  MOSAIC.forEach((colours, column) => {
    colours.forEach((colour, row) => {
      context.fillStyle = colour
      context.fillRect(x + (column - 0.5) * side, y + (row - 0.5) * side, side, side)
    })
  })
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
