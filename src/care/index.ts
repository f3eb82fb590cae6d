/** What other areas show of doctors, advisers and their tribes. */

export { adviserServiceWith } from './adviserServices'
export { AdviserCard } from './advisers/AdviserCard'
export { AdviserEntry } from './advisers/AdviserEntry'
export { DoctorCard } from './doctors/DoctorCard'
export { doctorTitleLine } from './tribes/doctorTitleLine'
export { TribeInfo, TribeTag } from './tribes/TribeInfo'
export { TribeServiceItem } from './tribes/TribeServiceItem'
