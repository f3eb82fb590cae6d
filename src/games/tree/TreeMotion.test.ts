/*
 * Steps a `TreeMotion` by hand through simulated time, with short and long frames, to check that
 * coins land and a shaken tree swings within bounds whatever the frame rate.
 */
import { expect, test } from 'vitest'
import { TreeMotion } from './TreeMotion'

function pass(motion: TreeMotion, milliseconds: number, frame = 16) {
  // Rounds up to whole frames: 600 ms at 16 ms take 38 steps, which are 608 ms.
  for (let at = 0; at < milliseconds; at += frame) motion.step(frame)
}

test.each([8, 16, 100])(
  'with a frame every %i ms coins fall for nearly a second, bounce and stay lying',
  (frame) => {
    const motion = new TreeMotion()
    motion.dropCoin()
    const [coin] = motion.coins
    pass(motion, 600, frame)
    expect(coin!.y).toBeLessThan(coin!.floor)
    expect(coin!.speed).toBeGreaterThan(0)
    pass(motion, 3000, frame)
    expect(coin).toMatchObject({ isLying: true, y: coin!.floor })
    // Landing leaves a sideways drift on the coin, so it would creep on if `step()` didn't skip
    // lying ones.
    const { x } = coin!
    pass(motion, 500, frame)
    expect(coin!.x).toBe(x)
  },
)

test.each([16, 100])(
  'with a frame every %i ms a tree swings for as long as it’s shaken, and then rests',
  (frame) => {
    const motion = new TreeMotion()
    let widest = 0
    for (let shake = 0; shake < 40; shake++) {
      motion.shake()
      // Starts afresh, so that only the swing after the last shake is judged.
      widest = 0
      for (let at = 0; at < 500; at += frame) {
        motion.step(frame)
        widest = Math.max(widest, Math.abs(motion.sway))
      }
    }
    expect(widest).toBeGreaterThan(0.5)
    expect(widest).toBeLessThan(3)
    pass(motion, 6000, frame)
    expect(Math.abs(motion.sway)).toBeLessThan(0.01)
  },
)
