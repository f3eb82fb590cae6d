import { pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'
import cards from '../../ui/card.module.css'
import { PagedList } from '../../ui/lists/PagedList'
import { StickyTabs } from '../../ui/lists/StickyTabs'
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
        <PagedList
          model={lists[tab]!}
          className={cards.cards}
          topColor="var(--app-blue)"
          onRefresh={() => model.refresh()}
          header={
            <>
              <UserHomeHeader model={model} />
              <StickyTabs titles={titles} index={tab} onChange={(at) => model.show(at)} />
            </>
          }
        >
          {(content) => (
            <li key={content.id}>
              <Item content={content} />
            </li>
          )}
        </PagedList>
      )}
    </PageFrame>
  )
}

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
