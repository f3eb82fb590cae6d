import type { BirdFlight } from './BirdFlight'
import { BirdPose, towards } from './BirdPose'
import { layers, nearest } from './pictures'

const WORLD = { width: 800, height: 360 }
/** Where the bird's feet are drawn at some height of its flight, so that all of it is seen at the top and it stands on the meadow. */
const feet = (height: number) => 66 + height * 0.924
/** How soon the eye follows the bird, in milliseconds. */
const FOLLOWING = 130
const strips = [...layers, nearest]

/** Lets the bird fly and moves all that lies in the scene, by hand and once a frame. */
export class BirdStage {
  private readonly parts = new Map<string, HTMLElement[]>()
  private readonly pose = new BirdPose()
  /** How much of the world is seen. */
  private width = WORLD.width
  private top = 0
  private time = 0
  private breath = 0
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
    this.start = flight.x
  }

  /** Fits everything to the screen. */
  measure() {
    const world = this.only('world')
    const unit = world.clientHeight / WORLD.height
    this.only('pictures').style.zoom = `${unit}`
    this.width = this.scene.clientWidth / unit
    this.top = -world.offsetTop / unit
    // The nearest grass stands at the edge of the screen.
    const below = this.scene.clientHeight / unit + this.top - WORLD.height
    for (const picture of this.parts.get(nearest.name)!) picture.style.marginTop = `${below}px`
    this.eye = undefined
    this.move(0, this.breath)
  }

  move(elapsed: number, breath: number) {
    this.time += elapsed / 1000
    this.breath = breath
    const bird = this.flight.fly(elapsed)
    const eye = this.follow(bird.x, elapsed)
    const gust = Math.sin(this.time * 1.3) * 0.6 + Math.sin(this.time * 2.9 + 1) * 0.4
    this.moveLayers(eye, gust)
    this.moveSigns(eye)
    this.slide(this.only('ledge'), this.start - eye)
    this.slide(this.only('leaves'), this.start - eye, bent(gust * 2))
    const height = (this.flight.ground - bird.y) / this.flight.ground
    this.slide(this.only('shadow'), bird.x - eye, ` scale(${1 - 0.7 * height})`)
    const pose = this.pose.move(elapsed, this.time, breath, this.flight, bird.y)
    this.slide(this.only('bird'), bird.x - eye, ` translateY(${feet(bird.y)}px) ${pose.whole}`)
    for (const [part, transform] of Object.entries(pose.parts)) this.only(part).style.transform = transform
  }

  private only(part: string): HTMLElement {
    return this.parts.get(part)![0]!
  }

  /** The left edge of what is seen. */
  private follow(x: number, elapsed: number): number {
    const wanted = Math.max(Math.min(0, (WORLD.width - this.width) / 2), x - this.width / 2)
    this.eye = towards(this.eye ?? wanted, wanted, elapsed, FOLLOWING)
    return this.eye
  }

  private moveLayers(eye: number, gust: number) {
    for (const { name, width, top, height, speed, wind = 0, sway } of strips) {
      if (top + height < this.top) continue
      const pictures = this.parts.get(name)!
      const passed = eye * speed + this.time * wind
      const bend = sway ? bent(gust * sway) : ''
      for (const [at, picture] of pictures.entries())
        this.slide(picture, modulo((at + 1) * width - passed, pictures.length * width) - width, bend)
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
      this.slide(sign, (number - 0.5) * WORLD.width - eye)
    }
  }

  /** What has left the screen waits at its edge: only what changes costs time. */
  private slide(part: HTMLElement, left: number, more = '') {
    const seen = Math.max(-1100, Math.min(this.width + 100, left))
    part.style.transform = `translate(${seen}px)${more}`
  }
}

const bent = (degrees: number) => ` skewX(${degrees}deg)`

function modulo(value: number, by: number): number {
  return ((value % by) + by) % by
}
