export { FigureName } from './Figure'
export { assessmentRows, type FigureRow, measurementRows } from './figureRows'
/** What the reports need to know of inhalations. */
export { NOT_PRESSED } from './Inhalation'
export {
  AssessmentReport,
  AssessmentReportItem,
  InhaleProfile,
  InhalerDeviceRecord,
  InhaleSummary,
  MedicationBreathRecord,
  MedicationBreathWave,
} from './records'
