import type { BirdFlight } from './BirdFlight'
import { BirdPose, towards } from './BirdPose'
import { layers, nearest } from './pictures'

/** Milliseconds between two steps of the flight. */
const STEP = 16
const WORLD = { width: 800, height: 360 }
/** The bird's place in the flight is this far above its feet. */
const FEET = 44
/** How soon the eye follows the bird, in milliseconds. */
const FOLLOWING = 130
const strips = [...layers, nearest]

/** Steps the flight by the clock and moves all that lies in the scene, by hand and once a frame. */
export class BirdStage {
  private readonly parts = new Map<string, HTMLElement[]>()
  private readonly pose = new BirdPose()
  /** Pixels of a unit of the world. */
  private unit = 1
  /** How much of the world is seen. */
  private width = WORLD.width
  private time = 0
  private breath = 0
  private sinceStep = 0
  private before: Place
  private readonly start: number
  private eye?: number

  constructor(
    private readonly scene: HTMLElement,
    private readonly flight: BirdFlight,
  ) {
    for (const part of scene.querySelectorAll<HTMLElement>('[data-part]')) {
      const name = part.dataset.part!
      this.parts.set(name, [...(this.parts.get(name) ?? []), part])
    }
    this.before = this.place()
    this.start = this.before.x
  }

  /** Fits everything to the screen. */
  measure() {
    this.unit = this.parts.get('world')![0]!.clientHeight / WORLD.height
    this.width = this.scene.clientWidth / this.unit
    this.eye = undefined
    this.move(0, this.breath)
  }

  move(elapsed: number, breath: number) {
    this.time += elapsed / 1000
    this.breath = breath
    const bird = this.fly(elapsed)
    const eye = this.follow(bird.x, elapsed)
    this.moveLayers(eye)
    this.moveSigns(eye)
    const left = (bird.x - eye) * this.unit
    this.put('ledge', (this.start - eye) * this.unit)
    const height = (this.flight.ground - bird.y) / this.flight.ground
    this.put('shadow', left, 0, `scale(${1 - 0.7 * height})`)
    const { bird: whole, ...joints } = this.pose.move(elapsed, this.time, breath, this.flight, bird.y)
    this.put('bird', left, (bird.y + FEET) * this.unit, whole)
    for (const [part, transform] of Object.entries(joints))
      this.parts.get(part)![0]!.style.transform = transform
  }

  /** Between two steps the bird is drawn where it's on its way. */
  private fly(elapsed: number): Place {
    this.sinceStep += elapsed
    for (; this.sinceStep >= STEP; this.sinceStep -= STEP) {
      this.before = this.place()
      this.flight.step()
    }
    const share = this.sinceStep / STEP
    const now = this.place()
    return {
      x: this.before.x + (now.x - this.before.x) * share,
      y: this.before.y + (now.y - this.before.y) * share,
    }
  }

  private place(): Place {
    return { x: this.flight.x + this.flight.passed, y: this.flight.y }
  }

  /** The left edge of what is seen. */
  private follow(x: number, elapsed: number): number {
    const wanted = Math.max(Math.min(0, (WORLD.width - this.width) / 2), x - this.width / 2)
    this.eye = towards(this.eye ?? wanted, wanted, elapsed, FOLLOWING)
    return this.eye
  }

  private moveLayers(eye: number) {
    const gust = Math.sin(this.time * 1.3) * 0.6 + Math.sin(this.time * 2.9 + 1) * 0.4
    for (const { name, width, speed, wind = 0, sway = 0 } of strips) {
      const pictures = this.parts.get(name)!
      const passed = eye * speed + this.time * wind
      for (const [at, picture] of pictures.entries()) {
        const left = modulo((at + 1) * width - passed, pictures.length * width) - width
        picture.style.transform = `translate3d(${left * this.unit}px, 0, 0) skewX(${gust * sway}deg)`
      }
    }
  }

  /** There are as many as can be seen; whoever has left comes again with a new number. */
  private moveSigns(eye: number) {
    const signs = this.parts.get('sign')!
    const first = Math.max(1, Math.ceil(eye / WORLD.width + 0.4))
    for (const [at, sign] of signs.entries()) {
      const number = first + modulo(at - first, signs.length)
      const text = `${number}00米`
      if (sign.textContent !== text) sign.textContent = text
      sign.style.transform = `translate3d(${((number - 0.5) * WORLD.width - eye) * this.unit}px, 0, 0)`
    }
  }

  private put(part: string, left: number, top = 0, more = '') {
    this.parts.get(part)![0]!.style.transform = `translate3d(${left}px, ${top}px, 0) ${more}`
  }
}

interface Place {
  x: number
  y: number
}

function modulo(value: number, by: number): number {
  return ((value % by) + by) % by
}
