/** Where coins leave the crown and where they come to rest, in the units of the scene's grid. */
const CROWN = { left: 150, width: 450, y: 500 }
const GROUND = 990
/** They lie in a strip of grass, nearer ones lower. */
const STRIP = 84

/** Units a second, and what gravity adds each second: a coin is on the ground after 0.8 seconds. */
const FIRST_SPEED = 300
const GRAVITY = 750
/** What a bounce leaves of a coin's speed, and the speed that is too little for another one. */
const BOUNCE = 0.38
const SLOWEST = 120

/** How fast a crown swings back, how soon it rests, and the push that a shake gives it. */
const STIFFNESS = 130
const DAMPING = 3.6
const PUSH = 1.15

export interface Coin {
  x: number
  y: number
  floor: number
  /** Downwards. */
  speed: number
  /** Radians by which it has spun about its upright axis, and how fast it does. */
  turn: number
  spin: number
  isLying: boolean
}

export interface Leaf {
  x: number
  y: number
  age: number
  /** Says how this one flutters. */
  phase: number
}

export type TreeSound = 'leaves' | 'coin'

/**
 * How a tree and its coins move. It knows no pictures and makes no sound: the scene that shows it plays what is in `sounds`,
 * if the user wants sounds.
 */
export class TreeMotion {
  /** How far the crown leans to the right, about -1 to 1. */
  sway = 0
  coins: Coin[] = []
  leaves: Leaf[] = []
  readonly sounds = new Set<TreeSound>()
  private speed = 0
  private side = 1

  shake() {
    // Pushed the way it's swinging, it would hardly be seen to be shaken again.
    this.side = -this.side
    this.speed += this.side * PUSH * Math.sqrt(STIFFNESS)
    for (let leaf = 0; leaf < 2; leaf++) this.dropLeaf()
    this.sounds.add('leaves')
  }

  dropCoin() {
    const depth = Math.random()
    this.coins.push({
      x: CROWN.left + Math.random() * CROWN.width,
      y: CROWN.y,
      floor: GROUND + (depth - 0.5) * STRIP,
      speed: FIRST_SPEED,
      turn: Math.random() * Math.PI,
      spin: 7 + Math.random() * 6,
      isLying: false,
    })
    this.sounds.add('coin')
  }

  clearCoins() {
    this.coins = []
  }

  step(elapsedMilliseconds: number) {
    const seconds = elapsedMilliseconds / 1000
    this.swing(seconds)
    for (const coin of this.coins) if (!coin.isLying) fall(coin, seconds)
    for (const leaf of this.leaves) leaf.age += seconds
    this.leaves = this.leaves.filter(({ age }) => age < 5)
  }

  private dropLeaf() {
    this.leaves.push({
      x: CROWN.left + Math.random() * CROWN.width,
      y: CROWN.y - 150 + Math.random() * 200,
      age: 0,
      phase: Math.random() * Math.PI * 2,
    })
  }

  /** A damped spring, in steps short enough for any frame. */
  private swing(seconds: number) {
    const steps = Math.ceil(seconds / 0.008)
    const step = seconds / steps
    for (let at = 0; at < steps; at++) {
      this.speed -= (STIFFNESS * this.sway + DAMPING * this.speed) * step
      this.sway += this.speed * step
    }
  }
}

function fall(coin: Coin, seconds: number) {
  coin.speed += GRAVITY * seconds
  coin.y += coin.speed * seconds
  coin.turn += coin.spin * seconds
  if (coin.y < coin.floor) return
  coin.y = coin.floor
  coin.speed *= -BOUNCE
  coin.isLying = -coin.speed < SLOWEST
}
