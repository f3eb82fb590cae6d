/*
 * Shows a topic with its counts and description above tabs of what was written about it, and a
 * button to take part. The model holds the topic's record and one feed for each tab; the page only
 * draws them and passes taps back. The topic comes first: the tabs are drawn inside ViewStateBody,
 * whose retry starts the model again, and with it both the topic and the current feed.
 */
import { Hash, MessagesSquare, PenLine } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { AppButton } from '../../ui/controls/buttons'
import { CollapsibleText } from '../../ui/controls/CollapsibleText'
import { PagedTabs } from '../../ui/lists/PagedTabs'
import { StateView } from '../../ui/states/StateViews'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { useModel } from '../../ui/useModel'
import { FeedItems } from '../feeds/Feed'
import { TopicDetailModel } from './TopicDetailModel'
import styles from './TopicDetailPage.module.css'
import type { TopicInfo } from './TopicInfo'
import texts from './topic.module.css'

function TopicDetailPage({ model }: { model: TopicDetailModel }) {
  // The titles and lists come from the same table in the model, so one index fits both. That table
  // is fixed, which is why a position can serve as the key of a feed.
  const { topic, titles, lists, tab } = useModel(model)
  // The body is passed as a function because topic.record is asserted to be there: it must not be
  // called before the topic has loaded. Pulling to refresh renews the topic together with the feed
  // of the current tab, not the other one.
  return (
    <PageFrame
      title="话题"
      onBack={() => model.back()}
      footer={
        <AppButton onClick={() => model.participate()}>
          <PenLine className={styles.pen} size={20} aria-hidden /> 参与话题
        </AppButton>
      }
      ownScroll
    >
      <ViewStateBody model={topic} onRetry={() => model.start()}>
        {() => (
          <PagedTabs
            titles={titles}
            index={tab}
            onChange={(at) => model.show(at)}
            topColor="#fff"
            onRefresh={() => model.refresh()}
            header={<TopicHeader topic={topic.record!} />}
          >
            {lists.map((feed, at) => (
              <FeedItems
                key={at}
                model={feed}
                empty={
                  <StateView
                    image={<MessagesSquare className={styles.empty} strokeWidth={1} />}
                    message={'这里还没有内容\n快去参与话题，上热搜吧！'}
                  />
                }
              />
            ))}
          </PagedTabs>
        )}
      </ViewStateBody>
    </PageFrame>
  )
}

/**
 * Counts that the back end leaves out show as 0. A missing or empty description draws nothing, so
 * no blank block is left under the counts.
 */
function TopicHeader({ topic }: { topic: TopicInfo }) {
  const { title, total_people = 0, total_view = 0, description } = topic
  return (
    <div className={styles.header}>
      <h2 className={styles.title}>
        <Hash size={20} aria-hidden />
        <span>{title}</span>
      </h2>
      <p className={texts.counts}>
        <span>{total_people}人参与</span>
        <span>{total_view}次浏览</span>
      </p>
      {description && (
        <CollapsibleText text={description} style={{ color: 'var(--text-grey)', fontSize: 14 }} />
      )}
    </div>
  )
}

export default pageModule(TopicDetailModel, TopicDetailPage)
