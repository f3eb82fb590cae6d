/**
 * What the back end keeps of whoever is measured is asked for with their id as "jzrid", which the stand-in hands to `personOf`.
 * A `PatientRecordModel` loads a record of theirs and follows the choice of another person; a list first awaits
 * `patients.loadMissing()`, since a link can open its page before anybody knows whom the account measures.
 */

export { showPowerExplanationDialog } from './overview/showPowerExplanationDialog'
