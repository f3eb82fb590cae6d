import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import cards from '../../ui/card.module.css'
import { PagedItems } from '../../ui/lists/PagedList'
import { PagedTabs } from '../../ui/lists/PagedTabs'
import { NetworkErrorView } from '../../ui/states/StateViews'
import { useModel } from '../../ui/useModel'
import type { CommunityContent } from '../content/CommunityContent'
import { FeedItemCard } from '../content/FeedItemCard'
import { FigureWords } from '../content/FigureWords'
import { formatElapsedTime } from '../content/times'
import { PersonLine } from './PersonLine'
import { UserHomeHeader } from './UserHomeHeader'
import { UserHomeModel } from './UserHomeModel'

function UserHomePage({ model }: { model: UserHomeModel }) {
  const { profile, titles, lists, tab, isOwn } = useModel(model)
  const { viewState, viewStateError } = useModel(profile)
  return (
    <PageFrame
      title="个人空间"
      bar="blue"
      onBack={() => model.back()}
      actions={
        !isOwn && (
          <button type="button" onClick={() => model.block()}>
            拉黑
          </button>
        )
      }
      ownScroll
    >
      {viewState === 'error' ? (
        <NetworkErrorView error={viewStateError} onRetry={() => model.start()} />
      ) : (
        <PagedTabs
          titles={titles}
          index={tab}
          onChange={(at) => model.show(at)}
          topColor="var(--app-blue)"
          onRefresh={() => model.refresh()}
          header={<UserHomeHeader model={model} />}
        >
          {lists.map((list, at) => (
            <PagedItems key={at} model={list} className={cards.cards}>
              {drawItem}
            </PagedItems>
          ))}
        </PagedTabs>
      )}
    </PageFrame>
  )
}

const drawItem = (content: CommunityContent) => (
  <li key={content.id}>
    <Item content={content} />
  </li>
)

function Item({ content }: { content: CommunityContent }) {
  const { user, created } = content
  return (
    <FeedItemCard
      content={content}
      showTime={false}
      header={<PersonLine user={user} name={user.nickname ?? ''} below={formatElapsedTime(created)} />}
      footer={<FigureWords content={content} />}
    />
  )
}

export default pageModule(UserHomeModel, UserHomePage)
