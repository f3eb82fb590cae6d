import { apiGet } from '../../api'
import { DoctorProfile } from '../../session/records/DoctorProfile'

/** The doctor with this user id as they can be consulted now; none if there's no such doctor any more. */
export async function fetchDoctor(
  uid: string | undefined,
  signal: AbortSignal,
): Promise<DoctorProfile | undefined> {
  const result = await apiGet('user/doctors/info', { uid }, { signal })
  const data = result.orThrow()
  return result.isEmpty ? undefined : DoctorProfile.fromJson(data)
}
