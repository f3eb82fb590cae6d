import { BadgeCheck } from 'lucide-react'

interface DoctorBadgeProps {
  user: { c_role?: unknown; role_sub?: unknown }
  doctor?: { renzheng?: unknown }
  /** How far it is moved in from the corner, as style sheets write lengths. */
  right?: string
  bottom?: string
}

const NOT_CERTIFIED = ['0', '3', '4']

/** Marks the avatar of a certified doctor; the avatar's box must be positioned. */
export function DoctorBadge({ user, doctor, right = '0', bottom = '0' }: DoctorBadgeProps) {
  const isDoctor = String(user.c_role) === '2' && user.role_sub === 0
  if (!isDoctor || !doctor || NOT_CERTIFIED.includes(String(doctor.renzheng))) return null
  return (
    <BadgeCheck
      role="img"
      aria-label="认证医生"
      size="0.48rem"
      color="#fff"
      fill="var(--app-blue)"
      style={{ position: 'absolute', right, bottom }}
    />
  )
}
