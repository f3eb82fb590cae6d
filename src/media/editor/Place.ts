export interface Point {
  readonly x: number
  readonly y: number
}

/** Cosine and sine after each quarter turn clockwise. */
const DIRECTIONS = [
  [1, 0],
  [0, 1],
  [-1, 0],
  [0, -1],
] as const

/** Where one thing lies on another: its origin, how large it is there, and how often it's turned clockwise. */
export class Place {
  constructor(
    readonly x: number,
    readonly y: number,
    readonly scale = 1,
    readonly quarterTurns = 0,
  ) {}

  /** A point of what it lies on, as the thing itself counts. */
  within({ x, y }: Point): Point {
    const [cos, sin] = this.direction
    const right = (x - this.x) / this.scale
    const down = (y - this.y) / this.scale
    return { x: cos * right + sin * down, y: cos * down - sin * right }
  }

  /** The opposite of `within`. */
  outside({ x, y }: Point): Point {
    const [cos, sin] = this.direction
    return { x: this.x + this.scale * (cos * x - sin * y), y: this.y + this.scale * (sin * x + cos * y) }
  }

  /** Draws from now on as the thing itself counts. */
  enter(context: DrawingContext) {
    const [cos, sin] = this.direction.map((part) => part * this.scale) as [number, number]
    context.transform(cos, sin, -sin, cos, this.x, this.y)
  }

  /** Something else that lies on the same thing, as it lies on this one. */
  placeWithin(other: Place): Place {
    const { x, y } = this.within(other)
    return new Place(x, y, other.scale / this.scale, other.quarterTurns - this.quarterTurns)
  }

  movedBy(right: number, down: number): Place {
    return new Place(this.x + right, this.y + down, this.scale, this.quarterTurns)
  }

  private get direction() {
    return DIRECTIONS[((this.quarterTurns % 4) + 4) % 4]!
  }
}

export type DrawingContext = CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D
