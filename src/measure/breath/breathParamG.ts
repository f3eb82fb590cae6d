import type { CmH2O } from './units'

/** Models and the firmware from which on they breathe more freely. */
const FREER_TRAINERS = [
  { models: ['RA', 'RC'], firmware: 114 },
  { models: ['RB', 'RD', 'WB', 'WC', 'WD'], firmware: 36 },
  { models: ['NE', 'NF'], firmware: 46 },
]

/** The pressure that a flow of 1 L/s through the connected trainer hides, for `BreathWaveProcessor`. */
export function breathParamGForDevice(
  trainer: { name: string; mcuVersion: number },
  isInhale: boolean,
): CmH2O {
  const name = trainer.name.toUpperCase()
  const isFreer = FREER_TRAINERS.some(
    ({ models, firmware }) => trainer.mcuVersion >= firmware && models.some((model) => name.includes(model)),
  )

  const [usual, freer] = possibleParamGs(isInhale)
  return isFreer ? freer : usual
}

/** What it is for most trainers, and for the freer ones. A stored result doesn't say which of them measured it. */
export function possibleParamGs(isInhale: boolean): readonly [usual: CmH2O, freer: CmH2O] {
  return [14, isInhale ? 11 : 9]
}
