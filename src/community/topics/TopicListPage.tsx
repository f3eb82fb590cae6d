import { Hash } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import cards from '../../ui/card.module.css'
import { PagedList } from '../../ui/lists/PagedList'
import { type TopicInfo, topicLabelColour } from './TopicInfo'
import { TopicListModel } from './TopicListModel'
import styles from './TopicListPage.module.css'

function TopicListPage({ model }: { model: TopicListModel }) {
  return (
    <PageFrame title="参加话题" onBack={() => model.back()} ownScroll>
      <PagedList model={model.topics} className={cards.cards}>
        {(topic) => (
          <li key={topic.id} className={styles.entry}>
            <button type="button" className={styles.topic} onClick={() => model.select(topic)}>
              <Topic topic={topic} />
            </button>
            {model.args.chooses && (
              <button type="button" className={styles.details} onClick={() => model.open(topic)}>
                详情
              </button>
            )}
          </li>
        )}
      </PagedList>
    </PageFrame>
  )
}

function Topic({ topic }: { topic: TopicInfo }) {
  const { title, icon_name, total_people = 0, total_view = 0, description } = topic
  return (
    <>
      <span className={styles.title}>
        <Hash size={18} aria-hidden />
        <b>{title}</b>
        {icon_name && <i style={{ background: topicLabelColour(icon_name) }}>{icon_name}</i>}
      </span>
      <span className={styles.counts}>
        <span>{total_people}人参与此话题</span>
        <span>{total_view}人观看</span>
      </span>
      <span className={styles.description}>{description}</span>
    </>
  )
}

export default pageModule(TopicListModel, TopicListPage)
