import { openPage } from '../../navigation/navigator'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { isCancelled } from '../../session/records/UserInfo'
import cards from '../../ui/card.module.css'
import { SlimButton } from '../../ui/controls/buttons'
import { SwipeTabs } from '../../ui/controls/SwipeTabs'
import { PagedList } from '../../ui/lists/PagedList'
import { useModel } from '../../ui/useModel'
import { UserHomePage } from '../pages'
import { userTitleLine } from './credentials'
import { FansFollowsModel } from './FansFollowsModel'
import styles from './FansFollowsPage.module.css'
import type { FocusListModel } from './FocusListModel'
import type { FollowRecord } from './FollowRecord'
import { PersonLine } from './PersonLine'

function FansFollowsPage({ model }: { model: FansFollowsModel }) {
  const { titles, lists, tab } = useModel(model)
  return (
    <PageFrame title="粉丝及关注" onBack={() => model.back()} ownScroll>
      <SwipeTabs titles={titles} index={tab} onChange={(at) => model.show(at)}>
        {lists.map((list) => (
          <PagedList key={list.shows} model={list} className={cards.cards}>
            {(row) => <Row key={row.id} model={model} list={list} row={row} />}
          </PagedList>
        ))}
      </SwipeTabs>
    </PageFrame>
  )
}

interface RowProps {
  model: FansFollowsModel
  list: FocusListModel
  row: FollowRecord
}

function Row({ model, list, row }: RowProps) {
  const { focusUser: user } = row
  const { bm, yy } = userTitleLine(user)
  return (
    <li className={styles.row}>
      {!isCancelled(user) && (
        <button
          type="button"
          className={styles.open}
          aria-label={user.nickname || '查看详情'}
          onClick={() => openPage(UserHomePage, { userId: list.personIn(row) })}
        />
      )}
      <PersonLine
        user={user}
        name={user.nickname ?? ''}
        beside={bm}
        below={yy}
        end={<RelationButton model={model} list={list} row={row} />}
      />
    </li>
  )
}

/** Says who of the two follows the other, and changes it. */
function RelationButton({ model, list, row }: RowProps) {
  const isMutual = row.focusUser.isfocus !== 0
  const canFollow = list.shows === 'fans' && !isMutual
  return (
    <SlimButton aria-pressed={!canFollow} onClick={() => model.toggleFollow(list, row)}>
      {isMutual ? '互相关注' : canFollow ? '回关' : '已关注'}
    </SlimButton>
  )
}

export default pageModule(FansFollowsModel, FansFollowsPage)
