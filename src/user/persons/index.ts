export { ensurePatient } from './ensurePatient'
