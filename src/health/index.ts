/**
 * What other areas show of somebody's health. What the back end keeps of whoever is measured is loaded by a
 * `PatientRecordModel`, which follows the choice of another person.
 */

export { showPowerExplanationDialog } from './overview/showPowerExplanationDialog'
