/*
 * Applies the reference equations to one person and gives the outcome in three shapes: numbers for
 * a test, points for its flow-volume chart and strings for a table. `referenceCurves` works on
 * what `predictedValues` returned, while `predictedTexts` asks the equations again by itself.
 */
import type { Body } from './Body'
import { TrainModel } from './codes'
import {
  leastVcPerWeight,
  predictedFef25,
  predictedFef50,
  predictedFef75,
  predictedFev1,
  predictedFev1FvcRatio,
  predictedFvc,
  predictedMep,
  predictedMip,
  predictedMvv,
  predictedPef,
  predictedPif,
} from './referenceEquations'
import type { CmH2O, Litres, LitresPerMinute, LitresPerSecond, Millilitres } from './units'

/** What a test shows its figures against. */
export interface PredictedValues {
  refFvc: Millilitres
  refFEF25: LitresPerSecond
  refFEF50: LitresPerSecond
  refFEF75: LitresPerSecond
  refPEF: LitresPerMinute
  /** MIP or MEP; only the two lung-function tests have it. */
  refP?: CmH2O
}

export function predictedValues(person: Body, trainModel: number): PredictedValues {
  const values = {
    refFvc: predictedFvc(person),
    refFEF25: predictedFef25(person),
    refFEF50: predictedFef50(person),
    refFEF75: predictedFef75(person),
    refPEF: predictedPef(person),
  }
  // In the other train models the key `refP` is absent, so a reader has to expect undefined.
  if (trainModel === TrainModel.inhaleTest) return { ...values, refP: predictedMip(person) }
  if (trainModel === TrainModel.exhaleTest) return { ...values, refP: predictedMep(person) }
  return values
}

type Point = [volume: Litres, flow: LitresPerSecond]

/** The flow-volume curve that an exhale test should come near to, and the outline of what is normal around it. */
export function referenceCurves(values: PredictedValues): { predicted: Point[]; normalBand: Point[] } {
  // The chart is in litres and litres per second: 4000 ml and 480 L/min put the predicted peak at
  // 0.6 L and 8 L/s.
  const fvc: Litres = values.refFvc / 1000
  const peak: LitresPerSecond = values.refPEF / 60
  const { refFEF25, refFEF50, refFEF75 } = values

  // The band is one closed outline, so the order of its points matters. It climbs along the upper
  // edge to 1.2 × FVC, then returns along the lower edge from 0.8 × FVC to the origin. With an FVC
  // of 4 L those ends are 4.8 L and 3.2 L.
  return {
    predicted: [
      [0, 0],
      [0.15 * fvc, peak],
      [0.25 * fvc, refFEF25],
      [0.5 * fvc, refFEF50],
      [0.75 * fvc, refFEF75],
      [fvc, 0],
    ],
    normalBand: [
      [0, 0],
      [0.15 * fvc, 1.2 * peak],
      [0.25 * fvc * 1.2, 1.2 * refFEF25],
      [0.5 * fvc * 1.2, 1.2 * refFEF50],
      [0.75 * fvc * 1.2, 1.1 * refFEF75],
      [1.2 * fvc, 0],
      [0.8 * fvc, 0],
      [0.75 * fvc * 0.8, 0.7 * refFEF75],
      [0.5 * fvc * 0.8, 0.8 * refFEF50],
      [0.25 * fvc * 0.8, 0.8 * refFEF25],
      [0.15 * fvc, 0.8 * peak],
      [0, 0],
    ],
  }
}

/** The predicted column of a result table, ready to show. */
export function predictedTexts(person: Body) {
  // FVC already comes in millilitres, whereas FEV1 comes in litres and needs the factor 1000.
  return {
    FVC: predictedFvc(person).toFixed(0),
    PEF: predictedPef(person).toFixed(0),
    PIF: predictedPif(person).toFixed(0),
    MEP: predictedMep(person).toFixed(0),
    MIP: predictedMip(person).toFixed(0),
    FEV1: (predictedFev1(person) * 1000).toFixed(0),
    'FEV1/FVC': predictedFev1FvcRatio(person).toFixed(2),
    MVV: predictedMvv(person).toFixed(0),
    'Vc/Weight': leastVcPerWeight(person),
  }
}
