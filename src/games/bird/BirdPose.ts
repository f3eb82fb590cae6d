import type { BirdFlight } from './BirdFlight'

/** From here a value goes towards its goal, most of the way in `delay` milliseconds. */
export function towards(value: number, goal: number, elapsed: number, delay: number): number {
  return value + (goal - value) * (1 - Math.exp(-elapsed / delay))
}

/** How the bird holds itself. Angles are degrees, and positive ones turn its beak down. */
export class BirdPose {
  /** From 0, its wings folded, to 1. */
  private spread = 0
  private tilt = 0
  /** Where its wings are in their beat. */
  private beat = 0
  private effort = 0
  /** How far it has sunk into its knees, and how fast it does: they spring. */
  private bend = 0
  private bending = 0
  private height?: number
  private wasResting = true

  /** The transforms of the whole bird and of its parts. `breath` is how full the patient's chest is, `time` is in seconds. */
  move(elapsed: number, time: number, breath: number, { isResting, energy }: BirdFlight, height: number) {
    // In units of the world in 16 ms.
    const fall = elapsed > 0 ? ((height - (this.height ?? height)) / elapsed) * 16 : 0
    this.height = height
    this.spring(elapsed, isResting, fall)

    const beats = energy > 0
    this.spread = towards(this.spread, isResting ? 0 : 1, elapsed, 80)
    this.tilt = towards(this.tilt, isResting ? 0 : Math.max(-26, Math.min(20, fall * 6)), elapsed, 110)
    this.effort = towards(this.effort, beats ? 1 : 0.14, elapsed, 70)
    this.beat += elapsed * (beats ? 0.034 : 0.015)
    // It glides with its wings half raised.
    const lift = (phase: number) => 0.2 + 0.45 * (1 - this.effort) + Math.sin(this.beat + phase) * this.effort

    const { spread, tilt, bend } = this
    const idle = 1 - spread
    const open = spread > 0.45 ? spread : 0
    const flick = Math.max(0, Math.sin(time * 1.1)) ** 30 * Math.sin(time * 40) * 9
    const look = Math.sin(time * 0.6) * 4 + Math.sin(time * 1.7) ** 9 * 7
    const head = `rotate(${idle * look - tilt * 0.6 - breath * 7}deg)`
    const blinks = time % 3.7 < 0.13 || time % 9.3 < 0.13
    return {
      whole: `rotate(${tilt}deg) scale(${1 + bend * 0.5}, ${1 - bend})`,
      parts: {
        farWing: `rotate(16deg) scale(${open}, ${open * lift(0.3)})`,
        tail: `rotate(${Math.sin(time * 1.9) * 2.5 + idle * (flick - breath * 7) - tilt * 0.5}deg)`,
        legs: `rotate(${spread * 55}deg) scaleY(${1 - spread * 0.35})`,
        body: `scale(${1 + breath * 0.05}, ${1 + breath * 0.05 + Math.sin(time * 2.3) * 0.008})`,
        chest: `scale(${1 + breath * 0.3})`,
        head,
        lid: blinks ? head : 'scale(0)',
        foldedWing: `rotate(${-breath * 9 + idle * flick * 0.3}deg) scale(${open ? 0 : 1 - spread / 2})`,
        wing: `scale(${open}, ${open * lift(0)})`,
      },
    }
  }

  /** It pushes off with its legs, and they give way as it lands. */
  private spring(elapsed: number, isResting: boolean, fall: number) {
    if (isResting !== this.wasResting) this.bending = isResting ? 0.0012 + Math.min(6, fall) * 0.0006 : -0.002
    this.wasResting = isResting
    // A longer step would shake it ever more.
    const step = Math.min(elapsed, 30)
    this.bending -= (this.bend * 0.0003 + this.bending * 0.012) * step
    this.bend += this.bending * step
  }
}
