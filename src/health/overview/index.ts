/** What other areas may show of somebody's latest lung-function test. */
export { HealthScoreCard } from './HealthScoreCard'
export { LungTestSummary } from './records'
