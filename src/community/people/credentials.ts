import type { AgentProfile } from '../../session/records/AgentProfile'
import type { DoctorProfile } from '../../session/records/DoctorProfile'
import type { UserInfo } from '../../session/records/UserInfo'
import type { CommunityUserSummary } from './CommunityUserSummary'
import type { Authored } from './names'
import type { UserHomeRecord } from './UserHomeRecord'

export interface Credentials {
  /** Stands beside the name: position and department. */
  bm: string
  /** Below it: the hospital, or an agent's company. */
  yy: string
}

interface Person {
  role?: string
  role_sub?: number
  doctor?: DoctorProfile
  agent?: AgentProfile
}

const NONE: Credentials = { bm: '', yy: '' }

/** A doctor shows something only where `isGiven` accepts all three names. */
function credentialsOf(
  { role, role_sub, doctor, agent }: Person,
  isGiven: (name?: string) => boolean,
): Credentials {
  if (role_sub !== 0) return NONE
  if (role === '3') return { bm: '', yy: agent?.company ?? '' }
  const names = [doctor?.positionModel?.title, doctor?.departmentModel?.title, doctor?.hospitalModel?.name]
  if (role !== '2' || !names.every(isGiven)) return NONE
  const [position, department, hospital = ''] = names
  return { bm: `${position} | ${department}`, yy: hospital }
}

const isPresent = (name?: string) => name !== undefined
const isFilled = (name?: string) => Boolean(name)
const isNotBlank = (name?: string) => Boolean(name?.trim())

/** Two empty names leave nothing but the line between them. */
const withoutBareLine = ({ bm, yy }: Credentials): Credentials => ({ bm: bm.length < 4 ? '' : bm, yy })

export const authorCredentialTexts = ({ user }: Authored) =>
  withoutBareLine(credentialsOf({ ...user, role: user.c_role }, isPresent))

export const articleAuthorCredentials = ({ cRole, roleSub, doctor, agent }: CommunityUserSummary) =>
  withoutBareLine(credentialsOf({ role: cRole, role_sub: roleSub, doctor, agent }, isFilled))

export const userTitleLine = (user: UserInfo) => credentialsOf({ ...user, role: user.c_role }, isNotBlank)

/** Here a doctor has to be certified. */
export function homeTitleLine(user: UserHomeRecord): Credentials {
  if (user.role === 2 && user.doctor?.renzheng !== '1') return NONE
  return credentialsOf({ ...user, role: String(user.role) }, isPresent)
}
