/**
 * What is being measured grows on a `Chart`, a canvas that a model owns and a `ChartView` shows; `breathCharts` has those of the
 * measurements. The others show a few values that are known already.
 */
export { BarChart, type ChartBar } from './BarChart'
export {
  breathColour,
  coughFlowChart,
  flowVolumeChart,
  inhalerFlowChart,
  pressureWaveChart,
  targetPressureBand,
} from './breathCharts'
export { Chart, type ChartSeries, chartSeries, filledArea } from './Chart'
export { ChartView } from './ChartView'
export { CoughAbilityGauge } from './CoughAbilityGauge'
export { ticks } from './geometry'
export { type LineAxis, LineChart, type LinePoint } from './LineChart'
export { risingAxis } from './risingAxis'
export { ScorePie } from './ScorePie'
