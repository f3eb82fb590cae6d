import type { Chart, ChartSeries, RangeBand } from './Chart'
import { type ChartRange, type Plot, plotOf, ticks } from './geometry'

export interface Surface {
  readonly context: CanvasRenderingContext2D
  readonly width: number
  readonly height: number
  /** One unit of the design, in the canvas's pixels. */
  readonly designUnit: number
  readonly fontFamily: string
}

const WAVE_INK = 'rgb(0 0 0 / 38%)'
const CURVE_AXIS = '#b6b9cb'
/** Dark enough for patients whose eyes aren't the best any more. */
const CURVE_LABEL = '#6f7390'
const CURVE_BACKDROP = 'rgb(216 216 216 / 12%)'

export function drawChart(surface: Surface, chart: Chart) {
  const { context, width, height } = surface
  const plot = plotOf(chart.range, width, height)
  context.clearRect(0, 0, width, height)

  if (chart.config.look === 'curve') {
    drawCurveAxes(surface, plot, chart)
    for (const series of chart.background) drawPolyline(context, plot, series)
    for (const band of chart.bands) drawBand(surface, plot, chart.range, band)
    for (const series of chart.live) drawCurve(context, plot, series)
  } else {
    for (const series of chart.background) drawPolyline(context, plot, series)
    for (const band of chart.bands) drawBand(surface, plot, chart.range, band)
    for (const series of chart.live) drawPolyline(context, plot, series)
    drawWaveAxes(surface, plot, chart)
  }
  if (chart.cursor !== undefined) drawCursor(context, plot, chart.cursor)
}

function drawPolyline(context: CanvasRenderingContext2D, plot: Plot, series: ChartSeries) {
  context.beginPath()
  for (const { x, y } of series.points) context.lineTo(plot.x(x), plot.y(y))
  if (series.filled) {
    context.fillStyle = series.colour
    context.fill()
  } else {
    stroke(context, series.colour, series.lineWidth)
  }
}

/** Each step leaves the last point level and bends into the next one. The newest point carries a dot. */
function drawCurve(
  context: CanvasRenderingContext2D,
  plot: Plot,
  { points, colour, lineWidth }: ChartSeries,
) {
  const [first] = points
  if (!first) return
  const line = new Path2D()
  let x = plot.x(first.x)
  let y = plot.y(first.y)
  line.moveTo(x, y)
  for (const point of points) {
    const nextX = plot.x(point.x)
    const nextY = plot.y(point.y)
    line.quadraticCurveTo((x + nextX) / 2, y, nextX, nextY)
    x = nextX
    y = nextY
  }
  const area = new Path2D(line)
  area.lineTo(x, plot.y(0))
  area.lineTo(plot.x(first.x), plot.y(0))
  const dot = new Path2D()
  dot.arc(x, y, 3, 0, 2 * Math.PI)

  context.fillStyle = colour
  context.fill(dot)
  context.globalAlpha = 0.3
  context.fill(area)
  context.globalAlpha = 1
  context.strokeStyle = colour
  context.lineWidth = lineWidth
  context.stroke(line)
}

function drawBand(
  surface: Surface,
  plot: Plot,
  range: ChartRange,
  { firstValue, secondValue, colours }: RangeBand,
) {
  const { context } = surface
  if (secondValue === undefined) {
    dashedLine(surface, plot.left, plot.x(range.xMax), plot.y(firstValue), '#fff')
    return
  }
  const top = plot.y(Math.max(firstValue, secondValue))
  const bottom = plot.y(Math.min(firstValue, secondValue))
  const shade = context.createLinearGradient(0, top, 0, bottom)
  colours.forEach((colour, index) => {
    shade.addColorStop(colours.length > 1 ? index / (colours.length - 1) : 0, colour)
  })
  context.fillStyle = shade
  context.fillRect(plot.left, top, plot.x(range.xMax) - plot.left, bottom - top)
}

/** Starts a path with both axes and the marks of the upright one; the caller adds its own and strokes it. */
function beginAxes(surface: Surface, plot: Plot, range: Chart['range'], ink: string) {
  const { context, width } = surface
  const tick = 0.01 * width
  const baseline = plot.y(0)
  context.beginPath()
  line(context, plot.left, plot.bottom, plot.left, plot.top)
  line(context, plot.left, baseline, plot.right, baseline)
  for (const value of ticks(range.yMin, range.yMax, range.yStep)) {
    const y = plot.y(value)
    line(context, plot.left, y, plot.left - tick, y)
    write(surface, value.toFixed(1), plot.left - 1.3 * tick, y, 'right', ink)
  }
}

function drawWaveAxes(surface: Surface, plot: Plot, { config, range }: Chart) {
  const { context, width, height, designUnit } = surface
  const tick = 0.01 * width
  const baseline = plot.y(0)
  const size = labelSize(surface)

  beginAxes(surface, plot, range, WAVE_INK)
  for (const value of ticks(range.xStep, range.xMax, range.xStep)) {
    const x = plot.x(value)
    line(context, x, baseline, x, baseline + tick)
    write(surface, value.toFixed(1), x, baseline + tick + size / 2, 'center', WAVE_INK)
  }
  stroke(context, WAVE_INK, 1)

  for (const value of ticks(range.yMin, range.yMax, range.yStep)) {
    if (value !== 0) dashedLine(surface, plot.left, plot.right, plot.y(value), WAVE_INK)
  }
  write(surface, config.yTitle, 10 * designUnit, plot.top - 1.5 * size, 'left', WAVE_INK)
  write(surface, config.xTitle, width / 2, height - 0.4 * size, 'center', WAVE_INK)
}

function drawCurveAxes(surface: Surface, plot: Plot, { config, range }: Chart) {
  const { context, width } = surface
  const tick = 0.01 * width
  const baseline = plot.y(0)
  const size = labelSize(surface)
  context.fillStyle = CURVE_BACKDROP
  context.fillRect(plot.left, plot.top, plot.right - plot.left, plot.bottom - plot.top)

  beginAxes(surface, plot, range, CURVE_LABEL)
  stroke(context, CURVE_AXIS, 1)

  context.beginPath()
  for (const value of ticks(range.xStep, range.xMax, range.xStep)) {
    const x = plot.x(value)
    line(context, x, plot.top + 5, x, plot.bottom - 10)
    write(surface, value.toFixed(1), x, baseline + tick + size / 2, 'center', CURVE_LABEL)
  }
  context.setLineDash([5, 5])
  stroke(context, CURVE_AXIS, 1)
  context.setLineDash([])

  write(surface, config.xTitle, width - tick, baseline + tick + 1.6 * size, 'right', CURVE_LABEL)
  write(surface, config.yTitle, tick, plot.top - 1.5 * size, 'left', CURVE_LABEL)
}

function drawCursor(context: CanvasRenderingContext2D, plot: Plot, value: number) {
  context.beginPath()
  line(context, plot.x(value), plot.top, plot.x(value), plot.bottom)
  stroke(context, WAVE_INK, 1)
}

function labelSize({ designUnit }: Surface): number {
  return Math.min(22 * designUnit, 16)
}

function write(
  surface: Surface,
  text: string | undefined,
  x: number,
  middle: number,
  align: CanvasTextAlign,
  colour: string,
) {
  if (!text) return
  const { context, fontFamily } = surface
  context.font = `bold ${labelSize(surface)}px ${fontFamily}`
  context.textAlign = align
  context.textBaseline = 'middle'
  context.fillStyle = colour
  // A number too long for the margin is set narrower instead of being cut off.
  context.fillText(text, x, middle, align === 'right' ? x : undefined)
}

function line(context: CanvasRenderingContext2D, x1: number, y1: number, x2: number, y2: number) {
  context.moveTo(x1, y1)
  context.lineTo(x2, y2)
}

function dashedLine({ context, designUnit }: Surface, x1: number, x2: number, y: number, colour: string) {
  context.beginPath()
  line(context, x1, y, x2, y)
  context.setLineDash([15 * designUnit, 10 * designUnit])
  stroke(context, colour, 1)
  context.setLineDash([])
}

function stroke(context: CanvasRenderingContext2D, colour: string, width: number) {
  context.strokeStyle = colour
  context.lineWidth = width
  context.stroke()
}
