/**
 * From the samples of a breath to its figures and grades. A test uses it like this:
 *
 *   const result = new DeviceBreathResult({ train_model: TrainModel.exhaleTest })
 *   let trial = new BreathWaveProcessor(breathParamGForDevice(trainer, false))
 *
 *   trial.addSample(index, pressure, flow)                            // each sample; index 0 begins the breath
 *
 *   if (isBeyondLimits(trial, result.train_model, limits)) return     // at the end of the breath
 *   result.trials.push(trial)
 *   trial = new BreathWaveProcessor(trial.paramG)                     // at once: the next breath may begin
 *   summarizeBreathResult(result)
 *   const message = checkBreathQuality(result.trials.at(-1)!, result.train_model)
 *
 *   gradeLungTest(result)                                             // after the last breath
 *   const words = qcResultSpans(result.QC_result, result.train_model)
 *   const report = await keepBreathReport(result, cacheType, { patientId, deviceName, source })
 *   const reply = await uploadBreathReport(report)                    // the phone keeps it until the back end has it
 */

export { bodyOf } from './Body'
export { BreathWaveProcessor } from './BreathWaveProcessor'
export { type BreathLimits, isBeyondLimits, lowerBeyondLimits } from './breathLimits'
export { breathParamGForDevice, possibleParamGs } from './breathParamG'
export { checkBreathQuality, hasCoughOrPause } from './breathQuality'
export { isInhaled, isLungTest, isTraining, ReportSource, TrainModel } from './codes'
export { coughPeakFlow, coughPoint, isCalibrated } from './coughPeakFlow'
export { buildCurveRecords, curvePoint, rebuildTrials } from './curveRecords'
export { type CurveRecord, DeviceBreathResult } from './DeviceBreathResult'
export { LungTestRecord } from './LungTestRecord'
export { oneSecondVolume } from './lungFigures'
export { bodyMassIndex, measuredTexts } from './measuredTexts'
export {
  type PredictedValues,
  predictedTexts,
  predictedValues,
  referenceCurves,
} from './predictedValues'
export { type ColoredText, expiratoryGradeText, qcResultSpans } from './qualityTexts'
export { readBreathRecord } from './readBreathRecord'
export * from './referenceEquations'
export {
  buildReportBody,
  type ReportBody,
  type ReportContext,
} from './reportBody'
export { summarizeBreathResult } from './summary'
export { gradeLungTest } from './testQuality'
export * from './units'
