import type { BirdFlight } from './BirdFlight'

/** How the bird holds itself: its joints, from what it does and how it breathes. */
export class BirdPose {
  /** From 0, wings folded, to 1. */
  private spread = 0
  private tilt = 0
  private beat = 0
  private lastY?: number
  /** How far its legs give way, and how fast. */
  private give = 0
  private giving = 0

  move(elapsed: number, time: number, breath: number, flight: BirdFlight, { y }: { y: number }) {
    const fall = elapsed ? ((y - (this.lastY ?? y)) / elapsed) * 16 : 0
    const isFlying = !flight.isResting
    if (!isFlying && this.spread > 0.5 && fall > 0.2) this.giving = Math.min(1, fall / 6) * 0.02
    this.lastY = y
    const soon = 1 - Math.exp(-elapsed / 90)
    this.spread += ((isFlying ? 1 : 0) - this.spread) * soon
    this.tilt += ((isFlying ? Math.max(-28, Math.min(24, fall * 7)) : 0) - this.tilt) * soon
    this.giving += (-this.give * 0.00025 - this.giving * 0.012) * elapsed
    this.give += this.giving * elapsed
    const effort = flight.energy > 0 ? 1 : 0.12
    this.beat += elapsed * (flight.energy > 0 ? 0.032 : 0.012)
    const lift = 0.25 + Math.sin(this.beat) * effort
    const idle = Math.sin(time * 1.9)
    const chest = 1 + breath * 0.28
    const blink = time % 3.7 < 0.14 ? 1 : 0
    return {
      bird: `rotate(${this.tilt}deg) scale(${1 + this.give * 0.3}, ${1 - this.give * 0.5})`,
      parts: {
        tail: `rotate(${idle * 3 + this.tilt * 0.4 - breath * 8}deg)`,
        legs: `rotate(${this.spread * 50}deg) scaleY(${1 - this.spread * 0.4})`,
        body: `scale(${1 + breath * 0.05}, ${1 + breath * 0.04 + idle * 0.008})`,
        chest: `scale(${chest})`,
        head: `translateY(${-breath * 6}%) rotate(${-this.tilt * 0.6 + Math.sin(time * 0.7) * 4 - breath * 6}deg)`,
        lid: `scaleY(${blink})`,
        foldedWing: `rotate(${-breath * 8}deg) scale(${1 - this.spread})`,
        farWing: `scale(${this.spread}, ${this.spread * (0.25 + Math.sin(this.beat + 0.35) * effort)})`,
        wing: `scale(${this.spread}, ${this.spread * lift})`,
      },
    }
  }
}
