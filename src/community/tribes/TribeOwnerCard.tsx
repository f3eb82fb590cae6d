import type { TribeInfo } from '../../care'
import { Avatar } from '../../ui/controls/Avatar'
import { CollapsibleText } from '../../ui/controls/CollapsibleText'
import { DoctorBadge } from '../../ui/controls/DoctorBadge'
import styles from './TribeOwnerCard.module.css'

/** Who leads a tribe, and what it's for: both views of it begin so. An official one says nothing of its doctor. */
export function TribeOwnerCard({ tribe: { doctor, is_official, introduce = '' } }: { tribe: TribeInfo }) {
  const { users, positionModel, departmentModel, hospitalModel } = doctor ?? {}
  const isOfficial = is_official === 1
  return (
    <section className={styles.owner}>
      <div className={styles.who}>
        <span className={styles.portrait}>
          <Avatar picture={users?.avatar} small size="1.2rem" />
          {users && !isOfficial && <DoctorBadge user={users} doctor={doctor} />}
        </span>
        <div className={styles.names}>
          <h2>{users?.nickname}</h2>
          {!isOfficial && (
            <>
              <p>{[positionModel?.title, departmentModel?.title].filter(Boolean).join(' ')}</p>
              <p>{hospitalModel?.name}</p>
            </>
          )}
        </div>
      </div>
      <div className={styles.introduction}>
        <CollapsibleText text={`部落介绍:${introduce}`} />
      </div>
    </section>
  )
}
