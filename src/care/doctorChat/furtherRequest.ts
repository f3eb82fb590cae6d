import { readUserId } from '../../api/identity'
import { toInteger } from '../../api/read'
import type { DoctorProfile } from '../../session/records/DoctorProfile'
import { knownText } from '../../ui/texts/knownText'
import type { ConsultationRequest } from '../booking/ConsultationRequest'
import type { InquiryInfo } from '../consultations/InquiryInfo'
import { type ConsultationType, feeOf } from '../doctors/consultationTypes'

/** Another consultation of the same patient with the same doctor; none where the doctor sells nothing. The form asks the rest. */
export function furtherRequest(
  order: InquiryInfo,
  doctor: DoctorProfile,
  type: ConsultationType,
): ConsultationRequest | undefined {
  const productId = toInteger(doctor.product_id)
  if (productId === undefined) return undefined
  return {
    type,
    uid: toInteger(order.user_id) ?? readUserId(),
    doctorid: toInteger(order.doctor_id) ?? 0,
    jzrid: toInteger(order.jzrid),
    tonghua: knownText(order.tonghua),
    sfjz: knownText(order.sfjz),
    tel: knownText(order.tel),
    product_id: productId,
    price: feeOf(type, doctor),
    doctorname: order.doctor_name,
    // Whoever was free may have taken the last one. Now the patient wants this doctor.
    isQuick: false,
    doctor,
  }
}
