import { Hash } from 'lucide-react'
import { openPage } from '../../navigation/navigator'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { lookupText } from '../../platform/texts'
import { ensureLoggedIn, isLoggedIn, openLogin } from '../../session/session'
import { IconLabelTile } from '../../ui/controls/IconLabelTile'
import { SwipeTabs } from '../../ui/controls/SwipeTabs'
import { UnauthorisedView } from '../../ui/states/StateViews'
import { useModel } from '../../ui/useModel'
import { ContentManagementPage, TopicDetailPage } from '../pages'
import { CommunityModel } from './CommunityModel'
import styles from './community.module.css'
import type { FeaturedFeedModel } from './FeaturedFeedModel'
import { Feed } from './Feed'
import { EmptyFollowFeed, FollowHeader } from './FollowHeader'

function CommunityPage({ model }: { model: CommunityModel }) {
  const { titles, tab, featured, follows } = useModel(model)
  return (
    <PageFrame
      title="社区"
      onBack={() => model.back()}
      actions={
        <button type="button" onClick={() => ensureLoggedIn() && openPage(ContentManagementPage, { tab: 0 })}>
          内容管理
        </button>
      }
      ownScroll
    >
      <SwipeTabs titles={titles} index={tab} onChange={(at) => model.show(at)}>
        <Feed model={featured} header={<Topics model={featured} />} />
        {isLoggedIn() ? (
          <Feed
            model={follows}
            header={<FollowHeader model={follows} />}
            empty={<EmptyFollowFeed model={follows} />}
          />
        ) : (
          <UnauthorisedView message={lookupText('qingxiandegnlu')} onLogin={openLogin} />
        )}
      </SwipeTabs>
    </PageFrame>
  )
}

const tones = ['blue', 'green', 'violet', 'orange']

function Topics({ model }: { model: FeaturedFeedModel }) {
  const { topics } = useModel(model)
  if (topics.length === 0) return null
  return (
    <ul className={styles.tiles}>
      {topics.map(({ id = 0, title }, at) => (
        <li key={id}>
          <IconLabelTile
            icon={Hash}
            label={title ?? ''}
            tone={tones[at % tones.length]!}
            onClick={() => openPage(TopicDetailPage, { topicId: id, chooses: false })}
          />
        </li>
      ))}
    </ul>
  )
}

export default pageModule(CommunityModel, CommunityPage)
