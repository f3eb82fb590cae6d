/** Where coins leave the crown and come to rest, in units of the scene's grid. */
export const CROWN = { left: 150, width: 450, top: 330, bottom: 500 }
const GROUND = 960
/** They lie in a strip of grass that bends around the foot of the tree, the nearer ones lower. */
const STRIP = 64

/** Units a second, and what gravity adds in each: a coin is down after 0.8 seconds. */
const FIRST_SPEED = 300
const GRAVITY = 800
/** What a bounce leaves of a coin's speed, and how slow it must be to stay on the ground. */
const BOUNCE = 0.4
const SLOWEST = 110

const LEAVES = 9
const LEAVES_A_SHAKE = 2
/** Seconds until the wind takes another one. */
const CALM = 2.5
const LEAF_LIFE = 5.5

export interface Coin {
  x: number
  y: number
  floor: number
  /** Units a second, to the right and downwards. */
  drift: number
  speed: number
  /** Radians by which it has spun about its upright axis. */
  turn: number
  spin: number
  isLying: boolean
}

interface Leaf {
  x: number
  y: number
  turn: number
  /** From 1 to 0, when it's gone. */
  life: number
  /** No two flutter the same way. */
  phase: number
}

/** What swings back to where `target` is. */
class Spring {
  at = 0
  speed = 0

  constructor(
    private readonly stiffness: number,
    private readonly damping: number,
  ) {}

  step(seconds: number, target = 0) {
    this.speed += ((target - this.at) * this.stiffness - this.speed * this.damping) * seconds
    this.at += this.speed * seconds
  }
}

/**
 * How the money tree, its leaves and its coins move. It knows no pictures and makes no sound: what is to be heard waits in
 * `sounds` for the scene, which plays it if the user wants prompts to sound.
 */
export class TreeMotion {
  readonly sounds = new Set<'leaves' | 'coin'>()
  readonly leaves: readonly Leaf[] = Array.from({ length: LEAVES }, () => ({
    x: 0,
    y: 0,
    turn: 0,
    life: 0,
    phase: 0,
  }))
  coins: Coin[] = []
  private readonly trunk = new Spring(150, 4)
  private readonly crown = new Spring(90, 3.2)
  private nextLeaf = 0
  private calm = CALM

  /** How far the trunk leans to the right, about -1 to 1. */
  get lean(): number {
    return this.trunk.at
  }

  /** The same for the crown, which follows the trunk and swings out after it. */
  get sway(): number {
    return this.crown.at
  }

  shake() {
    // Along with its swing, or a tree that's shaken on and on would stand still.
    this.trunk.speed += this.trunk.speed < 0 ? -13 : 13
    for (let leaf = 0; leaf < LEAVES_A_SHAKE; leaf++) this.dropLeaf()
    this.sounds.add('leaves')
  }

  dropCoin() {
    const x = CROWN.left + Math.random() * CROWN.width
    this.coins.push({
      x,
      y: CROWN.bottom,
      floor: GROUND + (Math.random() - 0.5) * STRIP + 45 * Math.exp(-(((x - 375) / 80) ** 2)),
      drift: 0,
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

  /** The scene calls it with each frame. */
  step(elapsedMilliseconds: number) {
    const seconds = elapsedMilliseconds / 1000
    // Long steps would make the springs swing higher and higher.
    const steps = Math.ceil(seconds / 0.01)
    for (let at = 0; at < steps; at++) {
      this.trunk.step(seconds / steps)
      this.crown.step(seconds / steps, this.trunk.at)
    }
    for (const coin of this.coins) if (!coin.isLying) fall(coin, seconds)
    for (const leaf of this.leaves) if (leaf.life > 0) flutter(leaf, seconds)
    this.calm -= seconds
    if (this.calm < 0) this.dropLeaf()
  }

  private dropLeaf() {
    Object.assign(this.leaves[this.nextLeaf]!, {
      x: CROWN.left + Math.random() * CROWN.width,
      y: CROWN.top + Math.random() * (CROWN.bottom - CROWN.top),
      life: 1,
      phase: Math.random() * 6,
    })
    this.nextLeaf = (this.nextLeaf + 1) % LEAVES
    this.calm = CALM
  }
}

function fall(coin: Coin, seconds: number) {
  coin.speed += GRAVITY * seconds
  coin.x += coin.drift * seconds
  coin.y += coin.speed * seconds
  coin.turn += coin.spin * seconds
  if (coin.y < coin.floor) return
  coin.y = coin.floor
  coin.speed *= -BOUNCE
  coin.drift = (Math.random() - 0.5) * 90
  coin.isLying = coin.speed > -SLOWEST
}

function flutter(leaf: Leaf, seconds: number) {
  leaf.life -= seconds / LEAF_LIFE
  const swing = leaf.phase + leaf.life * 14
  leaf.x += (Math.cos(swing) * 70 - 18) * seconds
  leaf.y += (105 + Math.sin(swing * 2) * 45) * seconds
  leaf.turn = Math.sin(swing) * 70 + leaf.phase * 60
}
