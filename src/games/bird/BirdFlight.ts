/** Where the bird starts, and between which heights it flies, on the design of the game. */
const DESIGN = { width: 1334, height: 750, start: { x: 200, y: 415 }, sky: 40, ground: 600 }

/** Millilitres of breath that a step burns. */
const BURNT = 32
/** Milliseconds between two steps. */
const STEP = 16
const SECONDS = STEP / 1000
/** How much slower and how much faster downwards a bird without energy gets. */
const PULL = 0.16

interface World {
  width: number
  height: number
  /** After the landing that follows the last one the flight is over. */
  rounds: number
}

/** In the world, not on the screen. */
interface Place {
  x: number
  y: number
}

/**
 * A bird that flies on breaths: their volume is what it burns, their pressure how hard it beats its wings. It crosses half the
 * screen, and from there on the world passes beneath it. One width of the screen is 100 metres.
 */
export class BirdFlight {
  x: number
  y: number
  readonly ground: number
  /** How far the world has passed. */
  passed = 0
  energy = 0
  over = false
  private distance = 0
  private round = 0
  private forward = 0
  private down = 0
  private acceleration = 0
  private topSpeed = 0
  private readonly sky: number
  private sinceStep = 0
  private before: Place

  constructor(private readonly world: World) {
    const { width, height, start, sky, ground } = DESIGN
    this.x = (start.x * world.width) / width
    this.y = (start.y * world.height) / height
    this.sky = (sky * world.height) / height
    this.ground = (ground * world.height) / height
    this.before = this.place
  }

  get metres(): number {
    return Math.round((this.distance / this.world.width) * 100)
  }

  /** It stands, on the ledge or on the ground. */
  get isResting(): boolean {
    return this.round === 0 || this.over || (this.y === this.ground && this.energy === 0)
  }

  takeBreath(peakPressure: number, millilitres: number, round: number) {
    if (this.over) return
    this.energy += millilitres
    this.acceleration = peakPressure / 10
    this.topSpeed = this.acceleration * 1.3
    this.round = round
  }

  /** No further breath comes: the next landing is the last one. */
  endAtLanding() {
    this.round = this.world.rounds
  }

  /** Steps by the clock, however often the screen is drawn, and answers where the bird is on its way to the next step. */
  fly(elapsed: number): Place {
    this.sinceStep += elapsed
    for (; this.sinceStep >= STEP; this.sinceStep -= STEP) {
      this.before = this.place
      this.step()
    }
    const { before, place } = this
    const share = this.sinceStep / STEP
    return { x: before.x + (place.x - before.x) * share, y: before.y + (place.y - before.y) * share }
  }

  step() {
    if (this.round === 0 || this.over) return
    this.burn()
    if (this.x < this.world.width / 2) {
      this.approach()
      this.rise()
    } else {
      this.rise()
      this.pass()
    }
  }

  private get place(): Place {
    return { x: this.x + this.passed, y: this.y }
  }

  private burn() {
    this.energy = Math.max(0, this.energy - BURNT)
    if (this.energy > 0) {
      this.forward = Math.min(this.topSpeed, this.forward + this.acceleration * SECONDS)
      this.down = Math.max(-this.topSpeed, this.down - (this.acceleration / 2) * SECONDS)
    } else {
      this.forward = Math.max(0, this.forward - PULL)
      this.down = Math.max(0, this.down) + PULL
    }
  }

  private approach() {
    const { width } = this.world
    this.x = Math.min(width / 2, this.x + this.forward)
    // From the middle on the signs count, and the first one stands there.
    this.distance = this.x < width / 2 ? this.x : width
  }

  private pass() {
    this.passed += this.forward
    this.distance = this.world.width + this.passed
  }

  private rise() {
    this.y = Math.max(this.sky, this.y + this.down)
    if (this.y <= this.ground) return
    this.y = this.ground
    this.down = 0
    this.forward = 0
    // A breath that came just before the landing still carries it on.
    this.over = this.round === this.world.rounds && this.energy === 0
  }
}
