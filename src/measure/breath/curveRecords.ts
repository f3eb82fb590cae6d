import { BreathWaveProcessor } from './BreathWaveProcessor'
import { isLungTest } from './codes'
import type { CurveRecord, DeviceBreathResult } from './DeviceBreathResult'
import type { CmH2O, LitresPerSecond } from './units'

/** The curves of a result's trials, as they are stored. */
export function buildCurveRecords({ trials, train_model }: DeviceBreathResult): CurveRecord[] {
  return trials.map((trial) => ({
    timeStart: trial.startTime,
    targetLoad: 3,
    ...(isLungTest(train_model) && { qc: trial.qcCode, zero: trial.zeroIndex }),
    points: trial.samples.map(({ flow, pressure }) => curvePoint(flow, pressure)),
  }))
}

/** A sample as curves have it. */
export const curvePoint = (flow: LitresPerSecond, pressure: CmH2O): CurveRecord['points'][number] => [
  rounded(flow),
  rounded(pressure),
]

const rounded = (value: number) => Math.round(value * 1e5) / 1e5

/** Makes the trials of a stored result again from its curves. */
export function rebuildTrials(
  { pointArray }: DeviceBreathResult,
  /** See `breathParamGForDevice`. */
  paramG: CmH2O,
): BreathWaveProcessor[] {
  return (pointArray ?? []).map(({ points, qc = 0 }) => {
    const trial = new BreathWaveProcessor(paramG)
    for (const [index, [flow, pressure]] of points.entries()) trial.addSample(index, pressure, flow)
    trial.qcCode = qc
    return trial
  })
}
