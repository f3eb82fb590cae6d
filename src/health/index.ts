/** What other areas show of somebody's health. */

export { showPowerExplanationDialog } from './overview/powerExplanation'
