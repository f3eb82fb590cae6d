export { ensureOrAddPatient } from './ensureOrAddPatient'
