/** What the reports need to know of inhalations: the back end's record, and how its figures are shown. */
export { FigureName } from './Figure'
export { NOT_PRESSED } from './InhalerDevice'
export { assessmentRows } from './results/figureRows'
export { AssessmentReport } from './results/records'
