import type { Chart, ChartPoint, ChartSeries, RangeBand } from './Chart'
import { type ChartRange, type Plot, plotOf, ticks } from './geometry'

export interface Surface {
  readonly context: CanvasRenderingContext2D
  readonly width: number
  readonly height: number
  /** One unit of the design, in the canvas's pixels. */
  readonly designUnit: number
  /** Of the labels. */
  readonly fontSize: number
  readonly fontFamily: string
}

/** Dark enough for patients whose eyes aren't the best any more. */
const LABEL = '#6f7390'
const WAVE_INK = 'rgb(0 0 0 / 38%)'
const CURVE_AXIS = '#b6b9cb'
const CURVE_BACKDROP = 'rgb(216 216 216 / 12%)'

/** How far the title needs the highest number to stay below the edge, in sizes of the font. */
const TITLE_ABOVE = 1.8

/** How far a line or a dot reaches beyond its points. */
const REACH = 4

/** Draws what lies between two values of the horizontal axis. The rest of the canvas stays as it is. */
export function drawChart(surface: Surface, chart: Chart, from: number, to: number) {
  const { context, width, height, fontSize } = surface
  // Under the level axis of a wave stand its numbers and then its title.
  const textsBelow = chart.config.look === 'wave' ? 2 * fontSize + 0.015 * width : 0
  const plot = plotOf(chart.range, width, height, TITLE_ABOVE * fontSize, textsBelow)
  const reach = REACH / (plot.x(1) - plot.x(0))
  const live = chart.live.map((series) => ({
    ...series,
    points: partBetween(series.points, from - 2 * reach, to + 2 * reach),
  }))
  context.save()
  clearStrip(surface, plot.x(from) - REACH, plot.x(to) + REACH)
  context.lineJoin = 'round'

  if (chart.config.look === 'curve') {
    drawCurveAxes(surface, plot, chart)
    for (const series of chart.background) drawPolyline(context, plot, series)
    for (const band of chart.bands) drawBand(surface, plot, chart.range, band)
    for (const series of live) drawCurve(context, plot, series)
    for (const { colour, points } of chart.live) drawDot(context, plot, colour, points.at(-1))
  } else {
    for (const series of chart.background) drawPolyline(context, plot, series)
    for (const band of chart.bands) drawBand(surface, plot, chart.range, band)
    for (const series of live) drawPolyline(context, plot, series)
    drawWaveAxes(surface, plot, chart)
  }
  if (chart.cursor !== undefined) drawCursor(context, plot, chart.cursor)
  context.restore()
}

/** Empties a strip of the canvas, beside which nothing is drawn. It ends on whole pixels, so that no seam shows. */
function clearStrip({ context, width, height }: Surface, left: number, right: number) {
  const pixels = context.canvas.width / width
  const [from, to] = [Math.max(0, left), Math.min(width, right)].map((x) => Math.round(x * pixels) / pixels)
  context.beginPath()
  context.rect(from!, 0, to! - from!, height)
  context.clip()
  context.clearRect(0, 0, width, height)
}

/** A line from the first to the last of its steps that pass between two values of the horizontal axis. */
function partBetween(points: readonly ChartPoint[], from: number, to: number): ChartPoint[] {
  const passes = ({ x }: ChartPoint, at: number) => {
    const before = points[Math.max(0, at - 1)]!.x
    return (x >= from || before >= from) && (x <= to || before <= to)
  }
  const first = points.findIndex(passes)
  return first < 0 ? [] : points.slice(Math.max(0, first - 1), points.findLastIndex(passes) + 1)
}

function drawPolyline(context: CanvasRenderingContext2D, plot: Plot, series: ChartSeries) {
  context.beginPath()
  for (const { x, y } of series.points) context.lineTo(plot.x(x), plot.y(y))
  if (series.filled) {
    context.fillStyle = series.colour
    context.fill()
  } else {
    context.setLineDash((series.dashes ?? []).map((length) => plot.x(length) - plot.left))
    stroke(context, series.colour, series.lineWidth)
    context.setLineDash([])
  }
}

/** Each step leaves the last point level and bends into the next one. */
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

  context.fillStyle = colour
  context.globalAlpha = 0.3
  context.fill(area)
  context.globalAlpha = 1
  context.strokeStyle = colour
  context.lineWidth = lineWidth
  context.stroke(line)
}

/** Marks where a curve has arrived. */
function drawDot(context: CanvasRenderingContext2D, plot: Plot, colour: string, end?: ChartPoint) {
  if (!end) return
  context.beginPath()
  context.arc(plot.x(end.x), plot.y(end.y), 3, 0, 2 * Math.PI)
  context.fillStyle = colour
  context.fill()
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
function beginAxes(surface: Surface, plot: Plot, range: Chart['range']) {
  const { context, width, fontSize } = surface
  const tick = 0.01 * width
  const baseline = plot.y(0)
  const isLabelled = roomFor(1.2 * fontSize, range.yStep, baseline - plot.y(range.yStep))
  context.beginPath()
  line(context, plot.left, plot.bottom, plot.left, plot.top)
  line(context, plot.left, baseline, plot.right, baseline)
  for (const value of ticks(range.yMin, range.yMax, range.yStep)) {
    const y = plot.y(value)
    line(context, plot.left, y, plot.left - tick, y)
    if (isLabelled(value)) write(surface, value.toFixed(1), plot.left - 1.3 * tick, y, 'right')
  }
}

/** Where labels would touch each other, only every second or third tick gets one. */
function roomFor(label: number, step: number, distance: number): (value: number) => boolean {
  const every = Math.ceil(label / distance)
  return (value) => Math.round(value / step) % every === 0
}

/** Writes the numbers below the level axis, each beneath its tick. */
function writeNumbersBelow(surface: Surface, plot: Plot, range: Chart['range']) {
  const { width, fontSize } = surface
  const isLabelled = roomFor(2.5 * fontSize, range.xStep, plot.x(range.xStep) - plot.left)
  for (const value of ticks(range.xStep, range.xMax, range.xStep).filter(isLabelled)) {
    write(surface, value.toFixed(1), plot.x(value), plot.y(0) + 0.01 * width + fontSize / 2, 'center')
  }
}

function drawWaveAxes(surface: Surface, plot: Plot, { config, range }: Chart) {
  const { context, width, height, designUnit, fontSize: size } = surface
  const tick = 0.01 * width
  const baseline = plot.y(0)

  beginAxes(surface, plot, range)
  for (const value of ticks(range.xStep, range.xMax, range.xStep)) {
    const x = plot.x(value)
    line(context, x, baseline, x, baseline + tick)
  }
  stroke(context, WAVE_INK, 1)
  writeNumbersBelow(surface, plot, range)

  for (const value of ticks(range.yMin, range.yMax, range.yStep)) {
    if (value !== 0) dashedLine(surface, plot.left, plot.right, plot.y(value), WAVE_INK)
  }
  write(surface, config.yTitle, 10 * designUnit, titleAbove(surface, plot), 'left')
  write(surface, config.xTitle, width / 2, height - 0.4 * size, 'center')
}

function drawCurveAxes(surface: Surface, plot: Plot, { config, range }: Chart) {
  const { context, width, height, fontSize: size } = surface
  const tick = 0.01 * width
  const baseline = plot.y(0)
  context.fillStyle = CURVE_BACKDROP
  context.fillRect(plot.left, plot.top, plot.right - plot.left, plot.bottom - plot.top)

  beginAxes(surface, plot, range)
  stroke(context, CURVE_AXIS, 1)

  context.beginPath()
  for (const value of ticks(range.xStep, range.xMax, range.xStep)) {
    const x = plot.x(value)
    line(context, x, plot.top + 5, x, baseline)
  }
  context.setLineDash([5, 5])
  stroke(context, CURVE_AXIS, 1)
  context.setLineDash([])

  writeNumbersBelow(surface, plot, range)
  const titleBelow = Math.min(baseline + tick + 2 * size, height - 0.6 * size)
  write(surface, config.xTitle, width - tick, titleBelow, 'right')
  write(surface, config.yTitle, tick, titleAbove(surface, plot), 'left')
}

const titleAbove = ({ fontSize }: Surface, { top }: Plot) => Math.max(top - 1.5 * fontSize, 0.6 * fontSize)

function drawCursor(context: CanvasRenderingContext2D, plot: Plot, value: number) {
  context.beginPath()
  line(context, plot.x(value), plot.top, plot.x(value), plot.bottom)
  stroke(context, WAVE_INK, 1)
}

function write(
  surface: Surface,
  text: string | undefined,
  x: number,
  middle: number,
  align: CanvasTextAlign,
) {
  if (!text) return
  const { context, fontFamily } = surface
  context.font = `bold ${surface.fontSize}px ${fontFamily}`
  context.textAlign = align
  context.textBaseline = 'middle'
  context.fillStyle = LABEL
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
