/**
 * What other areas show of doctors, advisers and their tribes.
 *
 * Who consults a doctor goes from `doctors` through `booking` to `consultations` and `doctorChat`. Advisers sell services in
 * their tribes: `advisers` and `purchase` lead to one, `paidServices` says what it allows, and `serviceChat` is the talk that
 * belongs to it, as well as any with customer service.
 */

export { type AdviserServiceKind, adviserServices, adviserServiceWith } from './adviserServices'
export { fetchDoctorDetail } from './doctors/fetchDoctorDetail'
export type { ServiceBill } from './paidServices/ServiceBill'
export { fetchServiceItems } from './purchase/serviceItems'
export { fetchTribeInfo } from './tribes/fetchTribeInfo'
export { joinTribe, MembershipChangedEvent, quitTribe } from './tribes/membership'
export { TribeCard } from './tribes/TribeCard'
export { TribeInfo, TribeTag } from './tribes/TribeInfo'
export { TribeServiceItem } from './tribes/TribeServiceItem'
