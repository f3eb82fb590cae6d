import { uint32Bytes } from './bytes'
import { Command, Direction, INHALER_MODE, VIBRATION_MODE } from './codes'

/** What the trainer's own display knows of a person; 0 stands for what isn't known. */
interface TrainerContact {
  readonly id: number
  readonly sex?: number
  readonly age?: number
  readonly height?: number
  readonly weight?: number
}

export const timePayload = (seconds: number) => [Command.time, ...uint32Bytes(seconds)]

/** Fills one of the slots, which are numbered from 0. `name` is in GBK. */
export function contactPayload(slot: number, person: TrainerContact, name: readonly number[]): number[] {
  const id = Array.from(String(person.id), (digit) => digit.charCodeAt(0))
  const { sex = 0, age = 0, height = 0, weight = 0 } = person
  return [Command.setContact, slot, sex, age, height, weight, name.length, ...name, id.length, ...id]
}

export const testPayload = (direction: number) => [Command.measure, direction, 1, 3]

/**
 * A training of `count` breaths. In mode 1 the trainer raises the load by itself and `value` is 6 - difficulty;
 * in mode 2 `value` is the load in cmH2O. Training type 4 is exhaling.
 */
export function trainingPayload(trainingType: number, mode: number, value: number, count: number): number[] {
  const exhale = trainingType === 4
  const ceiling = exhale ? 55 : 100
  return [
    exhale ? Command.trainExhale : Command.train,
    mode,
    1,
    mode === 1 ? value : 5,
    mode === 2 ? value : ceiling,
    count,
  ]
}

/** One inhalation through the trainer as flow meter. */
export const inhalerPayload = (load: number, seconds: number) => [
  Command.train,
  Direction.inhale,
  INHALER_MODE,
  load,
  seconds,
  1,
]

export const vibrationStartPayload = (level: number, frequency: number, levelValue: number) => [
  Command.measure,
  VIBRATION_MODE,
  level,
  frequency,
  levelValue,
]

export const vibrationChangePayload = (frequency: number, levelValue: number) => [
  Command.vibration,
  frequency,
  levelValue,
]
