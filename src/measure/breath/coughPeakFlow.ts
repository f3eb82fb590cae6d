import type { BreathWaveProcessor } from './BreathWaveProcessor'
import { type LitresPerMinute, type LitresPerSecond, SAMPLE_SECONDS } from './units'

const CALIBRATED = 8192
const CALIBRATION_TOLERANCE = 100

/** Whether the trainer's calibration reading allows a cough test. */
export const isCalibrated = (reading: number) => Math.abs(CALIBRATED - reading) <= CALIBRATION_TOLERANCE

/** A sample on the chart of the cough test. */
export const coughPoint = (
  index: number,
  flow: LitresPerSecond,
): [seconds: number, flow: LitresPerMinute] => [index * SAMPLE_SECONDS, flow * 60]

export const coughPeakFlow = ({ peakFlow }: BreathWaveProcessor): LitresPerMinute => peakFlow * 60
