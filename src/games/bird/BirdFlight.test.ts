import { describe, expect, test } from 'vitest'
import { BirdFlight } from './BirdFlight'

const GROUND = 288
const SKY = 19.2

const start = (rounds = 10) => new BirdFlight({ width: 800, height: 360, rounds })

function fly(flight: BirdFlight, steps: number) {
  while (steps-- > 0) flight.step()
  return flight
}

/** Until it lands. */
function land(flight: BirdFlight) {
  do flight.step()
  while (flight.y < GROUND)
}

test('waits on its ledge for the first breath', () => {
  const flight = fly(start(), 100)
  expect([flight.x, flight.y]).toEqual([expect.closeTo(119.94), expect.closeTo(199.2)])
  expect(flight.metres).toBe(0)
})

describe('a breath of half a litre with 50 cmH₂O', () => {
  test.each([
    ['beats once', 1, { energy: 468, x: 120.02, y: 199.16 }],
    ['beats for the last time', 15, { energy: 20, x: 129.54, y: 194.4 }],
    ['glides and sinks at once', 16, { energy: 0, x: 130.58, y: 194.56 }],
    ['sinks faster', 17, { energy: 0, x: 131.46, y: 194.88 }],
  ])('%s', (_, steps, { energy, x, y }) => {
    const flight = start()
    flight.takeBreath(50, 500, 1)
    fly(flight, steps)
    expect(flight.energy).toBe(energy)
    expect([flight.x, flight.y]).toEqual([expect.closeTo(x), expect.closeTo(y)])
  })
})

test('a further breath in the air adds its energy and sets the new speed', () => {
  const flight = start()
  flight.takeBreath(100, 3200, 1)
  fly(flight, 10)
  const { x } = flight
  flight.takeBreath(0, 320, 2)
  fly(flight, 1)
  expect(flight.energy).toBe(3200 - 10 * 32 + 320 - 32)
  expect(flight.x).toBe(x)
})

test.each([10, 60, 90, 144])('is as fast on a screen that draws %i times a second', (frames) => {
  const flight = start()
  flight.takeBreath(50, 9000, 1)
  for (let frame = 0; frame < frames; frame++) flight.fly(1000 / frames)
  expect(flight.energy).toBe(9000 - 62 * 32)
})

test('flies no higher than the sky', () => {
  const flight = start()
  flight.takeBreath(100, 30_000, 1)
  fly(flight, 600)
  expect(flight.y).toBe(SKY)
})

test('counts the metres of the screen up to its middle, and from there on those of the signs', () => {
  const flight = start()
  flight.takeBreath(100, 100_000, 1)
  fly(flight, 1)
  expect(flight.metres).toBe(15)
  while (flight.x < 399) fly(flight, 1)
  expect([flight.metres, flight.passed]).toEqual([100, 0])
  while (flight.passed < 800) fly(flight, 1)
  expect(flight.metres).toBe(Math.round(100 + flight.passed / 8))
  expect(flight.x).toBe(400)
})

test('rests on the ground between breaths, and ends with the landing after the last one', () => {
  const flight = start(2)
  flight.takeBreath(60, 2000, 1)
  land(flight)
  const landed = { ...flight }
  fly(flight, 50)
  expect(flight).toMatchObject({ x: landed.x, y: GROUND, over: false, isResting: true })

  flight.takeBreath(60, 2000, 2)
  fly(flight, 5)
  expect(flight.y).toBeLessThan(GROUND)
  land(flight)
  expect(flight.over).toBe(true)
  const { metres } = flight
  flight.takeBreath(60, 2000, 2)
  expect(fly(flight, 50)).toMatchObject({ metres, y: GROUND, energy: 0 })
})

test('a last breath that meets the bird on its way down still carries it on', () => {
  const flight = start(2)
  flight.takeBreath(60, 2000, 1)
  while (flight.y < GROUND - 5 || flight.energy > 0) fly(flight, 1)
  const { metres } = flight
  flight.takeBreath(60, 3000, 2)
  land(flight)
  expect(flight.over).toBe(false)
  while (!flight.over) fly(flight, 1)
  expect(flight.metres).toBeGreaterThan(metres + 30)
})
