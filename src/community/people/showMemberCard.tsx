import { openPage } from '../../navigation/navigator'
import type { UserInfo } from '../../session/records/UserInfo'
import { Avatar } from '../../ui/controls/Avatar'
import { showAppDialog } from '../../ui/overlays/appDialog'
import { UserHomePage } from '../pages'
import { memberDisplayName } from './names'
import styles from './showMemberCard.module.css'

/** Says who a member of a tribe is. Settles once that has closed. */
export function showMemberCard(user: UserInfo) {
  return showAppDialog({
    content: <MemberCard user={user} />,
    buttonMode: 1,
    confirmText: '访问TA的个人主页',
    onConfirm: (dialog) => {
      dialog.close()
      openPage(UserHomePage, { userId: Number(user.id) })
    },
  }).closed
}

function MemberCard({ user }: { user: UserInfo }) {
  const { avatar, question_count = 0, content_count = 0, day = 0 } = user
  return (
    <div className={styles.card}>
      <Avatar picture={avatar} small size="1.4rem" />
      <h2>{memberDisplayName(user)}</h2>
      <dl>
        <div>
          <dt>提问</dt>
          <dd>{question_count}</dd>
        </div>
        <div>
          <dt>发帖</dt>
          <dd>{content_count}</dd>
        </div>
      </dl>
      <p>他已经加入圈子{day}天了</p>
    </div>
  )
}
