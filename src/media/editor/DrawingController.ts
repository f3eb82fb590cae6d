import type { Point } from './Place'

export type PaintMode = 'normal' | 'mosaic'

/** What one finger has drawn from its touch until it was lifted. */
export interface Stroke {
  readonly points: Point[]
  /** How long a pixel of the page was on the picture: the pen is as thick on the page however large the picture. */
  readonly pixel: number
  finished: boolean
}

/** One pass of drawing: the strokes of one colour, or of the mosaic. */
export class DrawingController {
  readonly strokes: Stroke[] = []

  constructor(
    readonly penColour: string,
    readonly paintMode: PaintMode = 'normal',
  ) {}

  beginStroke(pixel: number): Stroke {
    const stroke = { points: [], pixel, finished: false }
    this.strokes.push(stroke)
    return stroke
  }

  undoStroke() {
    this.strokes.pop()
  }
}
