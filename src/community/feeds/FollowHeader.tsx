import { openPage } from '../../navigation/navigator'
import { isCancelled, type UserInfo } from '../../session/records/UserInfo'
import cards from '../../ui/card.module.css'
import { Avatar } from '../../ui/controls/Avatar'
import { EmptyView } from '../../ui/states/StateViews'
import { useModel } from '../../ui/useModel'
import { FansFollowsPage, UserHomePage } from '../pages'
import { userTitleLine } from '../people/credentials'
import { FollowButton } from '../people/FollowButton'
import { authorDisplayName } from '../people/names'
import { PersonLine } from '../people/PersonLine'
import styles from './community.module.css'
import type { FollowFeedModel } from './FollowFeedModel'

/** Whom the user follows; or whom they could follow, as long as that's nobody. */
export function FollowHeader({ model }: { model: FollowFeedModel }) {
  const { followedUsers, recommendedUsers } = useModel(model)
  if (!followedUsers) return null
  return followedUsers.length > 0 ? (
    <Followed users={followedUsers} />
  ) : (
    <Recommended users={recommendedUsers} />
  )
}

/** Below people to follow nothing is missing. */
export function EmptyFollowFeed({ model }: { model: FollowFeedModel }) {
  const { followedUsers } = useModel(model)
  return followedUsers?.length ? <EmptyView onRefresh={() => model.initData()} /> : null
}

/** Who has room in one row. */
const FIRST = 4

function Followed({ users }: { users: readonly UserInfo[] }) {
  return (
    <section className={styles.followed}>
      <h2>我的关注</h2>
      <button type="button" onClick={() => openPage(FansFollowsPage, { tab: 1 })}>
        更多
      </button>
      <ul className={styles.tiles}>
        {users.slice(0, FIRST).map((user) => (
          <li key={user.id}>
            <button type="button" disabled={isCancelled(user)} onClick={() => openUser(user)}>
              <Avatar picture={user.avatar} small size="0.96rem" />
              <span>{authorDisplayName({ user })}</span>
            </button>
          </li>
        ))}
      </ul>
    </section>
  )
}

function Recommended({ users }: { users: readonly UserInfo[] }) {
  return (
    <section className={styles.recommended}>
      <p>暂时还没有关注的人</p>
      {users.length > 0 && <h2>您可以关注这些</h2>}
      <ul className={cards.cards}>
        {users.map((user) => {
          const { bm, yy } = userTitleLine(user)
          return (
            <li key={user.id} className={styles.person}>
              <PersonLine
                user={user}
                name={authorDisplayName({ user })}
                beside={bm}
                below={yy}
                onOpen={() => openUser(user)}
                disabled={isCancelled(user)}
                end={<FollowButton userId={Number(user.id)} isFollowed={user.isfocus === 1} />}
              />
            </li>
          )
        })}
      </ul>
    </section>
  )
}

const openUser = ({ id }: UserInfo) => openPage(UserHomePage, { userId: Number(id) })
