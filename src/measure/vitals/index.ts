/**
 * What is worn beside the trainer. A page that trains has
 *
 *   readonly vitals = this.part(new OximeterWatch(trainingVitals(currentPatient()?.age)))
 *
 * shows it with `VitalsPanel`, and calls `vitals.effortBegins()` with the first breath and `vitals.effortEnds()` after the
 * last one.
 */

export {
  effectiveSeconds,
  type HeartRateSummary,
  heartRateSummary,
  heartRateZoneColour,
  isMeasured,
  type TargetZone,
  targetZone,
  zoneColours,
} from './heartRate'
export { OximeterWatch, type OximeterWatchOptions, type VitalLimits } from './OximeterWatch'
export { trainingVitals } from './trainingVitals'
export { VitalsPanel } from './VitalsPanel'
export { watchBloodPressure } from './watchBloodPressure'
