/** What reports need to know of inhalations. */
export { FigureName } from './Figure'
export { assessmentRows } from './figureRows'
export { NOT_PRESSED } from './InhalerDevice'
export { AssessmentReport } from './records'
