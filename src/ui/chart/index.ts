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
