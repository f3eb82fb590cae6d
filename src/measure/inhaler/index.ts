/** What reports need to know of inhalations. */

export { FigureName } from './Figure'
export { NOT_PRESSED } from './InhalerDevice'
export { assessmentRows } from './results/figureRows'
export { AssessmentReport } from './results/records'
