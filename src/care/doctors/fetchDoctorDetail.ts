import { apiGet } from '../../api'
import { DoctorProfile } from '../../session/records/DoctorProfile'

/** A doctor with the tribe that they lead, by their user id. A failure is thrown with the text meant for the user. */
export async function fetchDoctorDetail(userId: string, signal: AbortSignal): Promise<DoctorProfile> {
  const reply = await apiGet('user/doctors/doctordetail', { user_id: userId }, { signal })
  return DoctorProfile.readOrEmpty(reply.orThrow())
}
