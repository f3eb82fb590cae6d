import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import cardStyles from '../../ui/card.module.css'
import { SwipeTabs } from '../../ui/controls/SwipeTabs'
import { PagedList } from '../../ui/lists/PagedList'
import { useModel } from '../../ui/useModel'
import { ContentState } from '../content/CommunityContent'
import { FeedItemCard } from '../content/FeedItemCard'
import { FigureWords } from '../content/FigureWords'
import { drawOwnQuestion } from '../questions/drawQuestion'
import { ContentManagementModel } from './ContentManagementModel'
import styles from './ContentManagementPage.module.css'
import { DraftCard } from './DraftCard'
import { FavouriteCard } from './FavouriteCard'

const titles = ['我发布的', '我的提问', '我的收藏', '草稿箱']

function ContentManagementPage({ model }: { model: ContentManagementModel }) {
  const { tab, published, questions, favourites, drafts } = useModel(model)
  return (
    <PageFrame title="内容管理" onBack={() => model.back()} ownScroll>
      <SwipeTabs titles={titles} index={tab} onChange={(at) => model.show(at)}>
        <PagedList model={published} className={cardStyles.cards}>
          {(content) => (
            <li key={content.id}>
              <FeedItemCard
                content={content}
                source="发布于"
                opensUsers
                footer={
                  content.state === ContentState.published ? (
                    <FigureWords content={content} />
                  ) : (
                    <p className={styles.note}>内容已经提交审核，通过后即可查看</p>
                  )
                }
              />
            </li>
          )}
        </PagedList>
        <PagedList model={questions} className={cardStyles.cards} step={6}>
          {drawOwnQuestion}
        </PagedList>
        <PagedList model={favourites} className={cardStyles.cards}>
          {(favourite) => (
            <li key={favourite.id}>
              <FavouriteCard favourite={favourite} onToggle={() => model.toggleFavourite(favourite)} />
            </li>
          )}
        </PagedList>
        <PagedList model={drafts} className={cardStyles.cards}>
          {(draft) => (
            <li key={draft.id}>
              <DraftCard draft={draft} model={model} />
            </li>
          )}
        </PagedList>
      </SwipeTabs>
    </PageFrame>
  )
}

export default pageModule(ContentManagementModel, ContentManagementPage)
