import type { JsonObject } from '../../api'
import type { Page } from '../../navigation/Page'
import type { DoctorProfile } from '../../session/records/DoctorProfile'

/**
 * A consultation that is being booked. Each step adds to the same one: who goes back and on again finds the call as they
 * chose it.
 */
export interface ConsultationRequest {
  /** 1 by text and pictures, 2 by telephone. */
  type: number
  uid: number
  doctorid: number
  /** The patient. */
  jzrid?: number
  /** When the doctor may call. */
  tonghua?: string
  /** "1" for who has been to a hospital with it, "2" for who hasn't. */
  sfjz?: string
  /** What the patient calls the disease. */
  jbmc?: string
  tel?: string
  content?: string
  /** Paths of the uploaded pictures, joined by commas. */
  imgs?: string
  product_id: number
  /** In yuan. */
  price: number
  doctorname?: string
  /** "1" for a patient whose identity is known. */
  certification?: string
  /** With whichever doctor is free. */
  isQuick?: boolean
  doctor?: DoctorProfile
  /** Where a new booking began: that page closes with the booking. Without it an order that exists is paid. */
  startedOn?: Page
}

const keys = [
  'type',
  'uid',
  'doctorid',
  'jzrid',
  'tonghua',
  'sfjz',
  'jbmc',
  'tel',
  'content',
  'imgs',
  'product_id',
  'price',
  'doctorname',
  'certification',
] as const

/** What the back end gets of it. */
export function consultationRequestToJson(request: ConsultationRequest): JsonObject {
  return Object.fromEntries(keys.map((key) => [key, request[key] ?? null]))
}
