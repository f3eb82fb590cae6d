/*
 * Turns the figures of one result into strings with fixed decimals, keyed by the row names of a
 * table. Volumes go from litres to millilitres and the peak flow from litres per second to litres
 * per minute.
 */
import type { Body } from './Body'
import type { DeviceBreathResult } from './DeviceBreathResult'
import type { Millilitres } from './units'

const KILOCALORIES_PER_KILOJOULE = 0.2389

/** The measured column of a result table, ready to show. What the person's weight or height is missing for is "--". */
export function measuredTexts(
  result: DeviceBreathResult,
  { height, weight }: Pick<Body, 'height' | 'weight'>,
) {
  const vitalCapacity: Millilitres = result.PkVol * 1000
  const pressure = result.PkSIn.toFixed(0)
  const peakFlow = (result.PkFlo * 60).toFixed(0)

  // A result has one train model, so the exhaled and the inhaled name of a figure carry the same
  // string.
  return {
    FVC: vitalCapacity.toFixed(0),
    FIVC: vitalCapacity.toFixed(0),
    FEV1: (result.FEV1 * 1000).toFixed(0),
    MEP: pressure,
    MIP: pressure,
    PEF: peakFlow,
    PIF: peakFlow,
    'FEV1/FVC': result.PkVol ? (result.FEV1 / result.PkVol).toFixed(2) : '--',
    BMI: bodyMassIndex(height, weight),
    'Vc/Weight': weight ? String(Math.trunc(vitalCapacity / weight)) : '--',
    AvVol: (result.AvVol * 1000).toFixed(0),
    ToVol: result.ToVol.toFixed(2),
    ToEne: (result.ToEne * KILOCALORIES_PER_KILOJOULE).toFixed(2),
    AvFlo: result.AvFlo.toFixed(2),
    PkPow: result.PkPow.toFixed(2),
  }
}

/** Of centimetres and kilograms. */
export function bodyMassIndex(height: number, weight: number): string {
  // A height or weight of 0 ends in "--" before any division. With 170 cm and 65 kg, 65 / 1.7² =
  // 22.49 reads "22.5".
  return height && weight ? (weight / (height / 100) ** 2).toFixed(1) : '--'
}
