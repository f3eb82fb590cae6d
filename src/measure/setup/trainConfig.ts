import { Field, RecordError, type RecordOf, record } from '../../api/read'
import { log } from '../../platform/log'
import { readPersonalString, writePersonalString } from '../../platform/stored'
import type { TrainingDirection } from '../pages'

/** What can be chosen, from the least to the most. */
export const choices = { level: [1, 5], load: [3, 200], breathCount: [6, 60] } as const

function within<T extends number>(least: T, most: T): Field<T> {
  return new Field((value, path) => {
    if (Number.isInteger(value) && Number(value) >= least && Number(value) <= most) return value as T
    throw new RecordError(`"${path}" is not a whole number from ${least} to ${most}`)
  })
}

const TrainConfig = record({
  /** How difficult an automatic training is, in stars. */
  level: within<number>(...choices.level).or(1),
  /** 1 automatic, 2 against a load of the patient's own. */
  trainType: within<1 | 2>(1, 2).or(1),
  /** In cmH2O. */
  load: within<number>(...choices.load)
    .or(3)
    .from('pload'),
  /** Doctors may suggest others than can be chosen. No trainer counts further. */
  breathCount: within<number>(1, 255).or(6).from('times'),
})
export type TrainConfig = Readonly<RecordOf<typeof TrainConfig>>

const keys = { 3: 'train_config', 4: 'train_config2' } as const

/** The person's last settings of this direction; nothing where there are none or they are damaged. */
export function readTrainConfig(direction: TrainingDirection, patientId: number): TrainConfig | undefined {
  const stored = readPersonalString(keys[direction], patientId)
  if (!stored) return undefined
  try {
    return TrainConfig.fromJson(JSON.parse(stored))
  } catch (error) {
    log('training settings left out', error)
    return undefined
  }
}

export function writeTrainConfig(direction: TrainingDirection, config: TrainConfig, patientId: number) {
  const text = JSON.stringify({ ...TrainConfig.toJson(config), trainModel: direction })
  writePersonalString(keys[direction], text, patientId)
}
