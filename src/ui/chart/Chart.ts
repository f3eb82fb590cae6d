import { drawChart, type Surface } from './draw'
import { type ChartAxisConfig, ChartRange } from './geometry'

export interface ChartPoint {
  readonly x: number
  readonly y: number
}

/** One line of a chart, or one closed shape when it is filled. */
export interface ChartSeries {
  colour: string
  lineWidth: number
  filled: boolean
  /** The lengths of its dashes and the gaps between them, on the horizontal axis. */
  dashes?: readonly number[]
  points: ChartPoint[]
}

export function chartSeries(colour: string, points: ChartPoint[] = [], lineWidth = 2): ChartSeries {
  return { colour, points, lineWidth, filled: false }
}

export function filledArea(colour: string, points: ChartPoint[]): ChartSeries {
  return { colour, points, lineWidth: 0, filled: true }
}

/** A range of values shaded from its upper end to its lower one, or a dashed line where there is no second value. */
export interface RangeBand {
  readonly firstValue: number
  readonly secondValue?: number
  readonly colours: readonly string[]
}

/**
 * A chart of measured values. A model makes it, appends its samples directly and never waits: however fast they
 * arrive, the chart is drawn once a frame, only where it changed, and only while `ChartView` shows it.
 */
export class Chart {
  readonly range: ChartRange
  /** Reference lines and areas, drawn beneath what is measured. */
  background: readonly ChartSeries[] = []
  bands: readonly RangeBand[] = []
  live: readonly ChartSeries[] = []
  /** Where a sweep has arrived, on the horizontal axis. */
  cursor?: number

  private surface?: Surface
  private frame = 0
  /** Between these values of the horizontal axis the chart has changed since it was drawn. */
  private changedFrom = Infinity
  private changedTo = -Infinity

  constructor(readonly config: ChartAxisConfig) {
    this.range = new ChartRange(config)
  }

  /** Empties the live series number `index`, which keeps its colour, or begins a new one. */
  beginLiveSeries(index: number, colour: string): ChartSeries {
    const existing = this.live[index]
    if (existing) existing.points = []
    const series = existing ?? chartSeries(colour)
    if (!existing) this.live = [...this.live, series]
    this.redraw()
    return series
  }

  keepLiveSeries(count: number) {
    this.live = this.live.slice(0, count)
    this.redraw()
  }

  /** Appends to the newest live series unless told another one. */
  addChartPoint(x: number, y: number, series = this.live.at(-1)) {
    if (!series) return
    const before = series.points.at(-1)?.x ?? x
    series.points.push({ x, y })
    if (this.range.include(x, y)) this.redraw()
    else this.redraw(Math.min(before, x), Math.max(before, x))
  }

  get liveSeriesPointCount(): number {
    return this.live.at(-1)?.points.length ?? 0
  }

  addBackgroundSeries(...series: ChartSeries[]) {
    this.background = [...this.background, ...series]
    this.redraw()
  }

  addBand(band: RangeBand) {
    this.bands = [...this.bands, band]
    this.redraw()
  }

  setChartCursor(x: number | undefined) {
    for (const place of [this.cursor, x]) if (place !== undefined) this.redraw(place, place)
    this.cursor = x
  }

  /** Draws the chart anew with the next frame, or only what lies between two values of the horizontal axis. */
  redraw(from = -Infinity, to = Infinity) {
    this.changedFrom = Math.min(this.changedFrom, from)
    this.changedTo = Math.max(this.changedTo, to)
    if (!this.surface || this.frame) return
    this.frame = requestAnimationFrame(() => {
      this.frame = 0
      this.draw()
    })
  }

  /** Draws on this canvas from now on, at the screen's own resolution. Answers how to stop. */
  mount(canvas: HTMLCanvasElement): () => void {
    const drawAll = () => {
      this.surface = surfaceOf(canvas)
      this.draw(-Infinity, Infinity)
    }
    const observer = new ResizeObserver(([entry]) => {
      Object.assign(canvas, pixelsOf(entry!))
      drawAll()
    })
    observer.observe(canvas, { box: 'device-pixel-content-box' })
    // A phone may take the canvas's memory away while another app is in use.
    canvas.addEventListener('contextrestored', drawAll)
    return () => {
      observer.disconnect()
      canvas.removeEventListener('contextrestored', drawAll)
      cancelAnimationFrame(this.frame)
      this.frame = 0
      this.surface = undefined
    }
  }

  private draw(from = this.changedFrom, to = this.changedTo) {
    if (this.surface) drawChart(this.surface, this, from, to)
    this.changedFrom = Infinity
    this.changedTo = -Infinity
  }
}

function pixelsOf({ devicePixelContentBoxSize: [exact], contentRect }: ResizeObserverEntry) {
  const width = Math.round(contentRect.width * devicePixelRatio)
  // The exact size of an emulated screen, as in tests, leaves its scale out.
  if (exact!.inlineSize < width - 1) {
    return { width, height: Math.round(contentRect.height * devicePixelRatio) }
  }
  return { width: exact!.inlineSize, height: exact!.blockSize }
}

function surfaceOf(canvas: HTMLCanvasElement): Surface | undefined {
  const context = canvas.getContext('2d')
  const { clientWidth: width, clientHeight: height } = canvas
  if (!context || !width || !height) return undefined
  context.setTransform(canvas.width / width, 0, 0, canvas.height / height, 0, 0)
  const { fontSize, fontFamily } = getComputedStyle(canvas)
  // The design's charts are 690 wide. Their labels are never larger than 16 pixels.
  return {
    context,
    width,
    height,
    designUnit: width / 690,
    fontSize: Math.min(16, Number.parseFloat(fontSize)),
    fontFamily,
  }
}
