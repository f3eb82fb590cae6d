export interface ChartAxisConfig {
  readonly yMin: number
  readonly yMax: number
  readonly yDivisions: number
  readonly xMax: number
  readonly xDivisions: number
  readonly yTitle?: string
  readonly xTitle?: string
  /**
   * How the measured series look: `curve` bends softly over a tinted area and leaves one more step at the right
   * for the title; `wave` runs straight from sample to sample, over dashed lines and range bands.
   */
  readonly look: 'curve' | 'wave'
  /** Keeps its steps when it grows, so that its numbers stay while somebody watches them. */
  readonly growsBySteps?: boolean
}

/** The range that a chart shows. It starts as configured and only ever grows. */
export class ChartRange {
  yMin: number
  yMax: number
  xMax: number
  yStep: number
  xStep: number

  constructor(private readonly config: ChartAxisConfig) {
    this.yMin = config.yMin
    this.yStep = wholeStep((config.yMax - config.yMin) / config.yDivisions)
    this.yMax = config.yMin + this.yStep * config.yDivisions
    this.xStep = wholeStep(config.xMax / config.xDivisions)
    this.xMax = this.xStep * config.xDivisions
  }

  /** Answers whether the range had to grow. */
  include(x: number, y: number): boolean {
    if (this.config.growsBySteps) return this.growBySteps(x, y)
    if (x <= this.xMax && y <= this.yMax && y >= this.yMin) return false
    this.xMax = Math.max(this.xMax, x)
    this.yMax = Math.max(this.yMax, y)
    this.yMin = Math.min(this.yMin, y)
    this.xStep = this.xMax / this.config.xDivisions
    this.yStep = (this.yMax - this.yMin) / this.config.yDivisions
    return true
  }

  private growBySteps(x: number, y: number): boolean {
    const missing = (amount: number, step: number) => Math.max(0, Math.ceil(amount / step)) * step
    const right = missing(x - this.xEnd, this.xStep)
    const above = missing(y - this.yMax, this.yStep)
    const below = missing(this.yMin - y, this.yStep)
    this.xMax += right
    this.yMax += above
    this.yMin -= below
    return right + above + below > 0
  }

  /** The value at the right edge of the plot. */
  get xEnd(): number {
    return this.config.look === 'curve' ? this.xMax + 1 : this.xMax
  }
}

/** A chart starts with whole numbers at its ticks, even if that costs the last part of its range. */
function wholeStep(step: number): number {
  return Math.trunc(step) || step
}

/** The values from `first` to `last` that get a tick. Adding up steps must not lose the last one to rounding. */
export function ticks(first: number, last: number, step: number): number[] {
  const count = Math.floor((last - first) / step + 1e-6) + 1
  return Array.from({ length: Math.max(0, count) }, (_, index) => first + index * step)
}

export interface Plot {
  readonly left: number
  readonly right: number
  readonly top: number
  readonly bottom: number
  x(value: number): number
  y(value: number): number
}

/** Where values lie in a chart of this size, beside its texts. Values outside the range lie outside the plot. */
export function plotOf(
  range: ChartRange,
  width: number,
  height: number,
  textsAbove = 0,
  textsBelow = 0,
): Plot {
  const left = 0.1 * width
  const right = 0.95 * width
  const top = Math.max(0.1 * height, textsAbove)
  const bottom = height - Math.max(0.1 * height, textsBelow)
  const perX = (right - left) / range.xEnd
  const perY = (bottom - top) / (range.yMax - range.yMin)
  return {
    left,
    right,
    top,
    bottom,
    x: (value) => left + value * perX,
    y: (value) => bottom - (value - range.yMin) * perY,
  }
}
