/*
 * Shows a single feed as a page of its own, titled 社区. The model owns the feed and has it fetch
 * its data when the page starts, and the page draws each content as a row keyed by its id, so
 * React can match the rows up when the list changes.
 */
import { PageModel, pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'
import styles from '../../ui/card.module.css'
import { PagedList } from '../../ui/lists/PagedList'
import { FeedItem } from './FeedItem'
import { FeedModel } from './FeedModel'

class CommunityModel extends PageModel<{ key?: number } | undefined> {
  readonly feed = this.part(new FeedModel(2))

  override start() {
    this.feed.initData()
  }
}

function CommunityPage({ model }: { model: CommunityModel }) {
  return (
    <PageFrame title="社区" onBack={() => model.back()} ownScroll>
      <PagedList model={model.feed} className={styles.cards}>
        {(content) => (
          <li key={content.id}>
            <FeedItem content={content} onFollowed={() => model.feed.refresh(model.feed.currentPage)} />
          </li>
        )}
      </PagedList>
    </PageFrame>
  )
}

export default pageModule(CommunityModel, CommunityPage)
