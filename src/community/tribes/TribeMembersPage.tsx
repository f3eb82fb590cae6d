import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { SearchBar } from '../../ui/controls/SearchBar'
import { PagedList } from '../../ui/lists/PagedList'
import { useModel } from '../../ui/useModel'
import { FollowButton } from '../people/FollowButton'
import { memberDisplayName } from '../people/names'
import { openMember } from '../people/openMember'
import { PersonLine } from '../people/PersonLine'
import { type TribeMember, TribeMembersModel } from './TribeMembersModel'
import styles from './TribeMembersPage.module.css'

function TribeMembersPage({ model }: { model: TribeMembersModel }) {
  const { text, members } = useModel(model)
  return (
    <PageFrame title="部落成员" onBack={() => model.back()} ownScroll>
      <SearchBar
        hint="输入搜索的内容"
        value={text}
        onChange={(changed) => model.setText(changed)}
        onSearch={(name) => model.search(name)}
      />
      <PagedList model={members} className={styles.members} emptyText="没有搜索到任何内容">
        {drawMember}
      </PagedList>
    </PageFrame>
  )
}

const drawMember = ({ id, user }: TribeMember) => (
  <li key={id}>
    <PersonLine
      user={user}
      name={memberDisplayName(user)}
      onOpen={() => openMember(user)}
      // The back end may no longer know who it was.
      disabled={!user.id}
      end={
        user.id && (
          <FollowButton
            userId={Number(user.id)}
            isFollowed={(user.isfocus ?? 0) !== 0}
            box={{ lingers: 2000 }}
          />
        )
      }
    />
  </li>
)

export default pageModule(TribeMembersModel, TribeMembersPage)
