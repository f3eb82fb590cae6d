export { BarChart, type ChartBar } from './BarChart'
export { Chart, type ChartPoint, type ChartSeries, chartSeries, filledArea, type RangeBand } from './Chart'
export { ChartView } from './ChartView'
export { CoughAbilityGauge } from './CoughAbilityGauge'
export {
  breathColour,
  coughFlowChart,
  flowVolumeChart,
  inhalerFlowChart,
  pressureWaveChart,
  targetPressureBand,
} from './charts'
export { type ChartAxisConfig, ticks } from './geometry'
export { LastResultDial } from './LastResultDial'
export { type LineAxis, LineChart, type LinePoint } from './LineChart'
export { LiquidGauge } from './LiquidGauge'
export { risingAxis } from './risingAxis'
export { type PieSector, ScorePie } from './ScorePie'
