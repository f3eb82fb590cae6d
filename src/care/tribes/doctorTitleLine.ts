import type { DoctorProfile } from '../../session/records/DoctorProfile'

/** Position and department of a doctor who is certified, and the hospital; two empty texts unless all three are known. */
export function doctorTitleLine(doctor?: DoctorProfile): { bm: string; yy: string } {
  const { positionModel, departmentModel, hospitalModel, renzheng, role_sub = 0 } = doctor ?? {}
  const names = [positionModel?.title, departmentModel?.title, hospitalModel?.name]
  const isShown = renzheng === '1' && role_sub === 0 && names.every((name) => name?.trim())
  const [position, department, hospital = ''] = names
  return isShown ? { bm: `${position} | ${department}`, yy: hospital } : { bm: '', yy: '' }
}
