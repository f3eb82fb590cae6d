import { type LucideIcon, Pencil, UserCheck, UserPlus, UsersRound } from 'lucide-react'
import { openPage } from '../../navigation/navigator'
import { Avatar } from '../../ui/controls/Avatar'
import { DoctorBadge } from '../../ui/controls/DoctorBadge'
import { TribePage } from '../pages'
import { homeTitleLine } from './credentials'
import styles from './UserHomeHeader.module.css'
import type { UserHomeModel } from './UserHomeModel'
import type { UserHomeRecord } from './UserHomeRecord'

/** Who the page is about, what the user can do about them, and how many care. */
export function UserHomeHeader({ model }: { model: UserHomeModel }) {
  const { isOwn, profile } = model
  const { record } = profile
  const whose = isOwn ? '我' : 'TA'
  const figures = {
    粉丝: record?.focus_count,
    关注: record?.coverfocus_count,
    获赞: record?.zannum_count,
  }
  return (
    <header className={styles.header}>
      <div className={styles.who}>
        <span className={styles.portrait}>
          <Avatar picture={record?.avatar} small size="1.32rem" />
          {record && (
            <DoctorBadge user={{ c_role: record.role, role_sub: record.role_sub }} doctor={record.doctor} />
          )}
        </span>
        <div className={styles.names}>
          <h2>{record?.nickname}</h2>
          {record && <p>{homeTitleLine(record).yy}</p>}
        </div>
        {record && <Buttons model={model} user={record} />}
      </div>
      <dl className={styles.figures}>
        {Object.entries(figures).map(([name, count = 0]) => (
          <div key={name}>
            <dt>
              {whose}的{name}
            </dt>
            <dd>{count}</dd>
          </div>
        ))}
      </dl>
    </header>
  )
}

function Buttons({ model, user }: { model: UserHomeModel; user: UserHomeRecord }) {
  const { role, role_sub, isJoinTribe, isFocus } = user
  if (model.isOwn)
    return (
      <div className={styles.buttons}>
        <Pill icon={Pencil} label="编辑" onTap={() => model.edit()} />
      </div>
    )
  const isFollowed = isFocus !== 0
  return (
    <div className={styles.buttons}>
      {role === 2 && role_sub === 0 && (
        <Pill
          icon={UsersRound}
          label={isJoinTribe === 1 ? '进入部落' : '查看部落'}
          onTap={() => openPage(TribePage, { tribeId: user.doctor?.tribe?.id ?? user.trbe_id })}
        />
      )}
      <Pill
        icon={isFollowed ? UserCheck : UserPlus}
        label={isFollowed ? '已关注' : '关注'}
        isDone={isFollowed}
        onTap={() => model.toggleFollow(user)}
      />
    </div>
  )
}

interface PillProps {
  icon: LucideIcon
  label: string
  /** Whether the user has done what it's for. */
  isDone?: boolean
  onTap: () => void
}

function Pill({ icon: Icon, label, isDone, onTap }: PillProps) {
  return (
    <button type="button" aria-pressed={isDone} onClick={onTap}>
      <Icon size={18} aria-hidden /> {label}
    </button>
  )
}
