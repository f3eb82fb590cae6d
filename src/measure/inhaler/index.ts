/** What other areas need to know of inhalations: the back end's records, and how their figures are shown. */

export { FigureName } from './Figure'
export { NOT_PRESSED } from './InhalerDevice'
export { assessmentRows, measurementRows } from './results/figureRows'
export * from './results/records'
