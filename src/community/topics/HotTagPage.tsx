/*
 * Shows the contents under one hot tag as a list of cards, each with its author on top and its
 * tags and figures below. HotTagModel supplies both the list and the tag's name, and TaggedItem
 * draws a single content.
 */
import { Hash } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { ensureLoggedIn } from '../../session/session'
import cards from '../../ui/card.module.css'
import { PagedList } from '../../ui/lists/PagedList'
import type { CommunityContent } from '../content/CommunityContent'
import { ContentFigures } from '../content/ContentFigures'
import { ContentTags } from '../content/ContentTags'
import { FeedItemCard } from '../content/FeedItemCard'
import { openContent } from '../content/openContent'
import { formatPostTime } from '../content/times'
import { tagFeedAuthorName } from '../people/names'
import { PersonLine } from '../people/PersonLine'
import { HotTagModel } from './HotTagModel'
import styles from './HotTagPage.module.css'

/**
 * The heading takes the name from the page's arguments, so it stands there before anything has
 * loaded.
 */
function HotTagPage({ model }: { model: HotTagModel }) {
  return (
    <PageFrame title="热门标签" onBack={() => model.back()} ownScroll>
      <h2 className={styles.tag}>
        <Hash aria-hidden /> {model.args.name}
      </h2>
      <PagedList model={model.list} className={cards.cards}>
        {(item) => (
          <li key={item.id}>
            <TaggedItem content={item} />
          </li>
        )}
      </PagedList>
    </PageFrame>
  )
}

/**
 * Unlike a feed item it shows all the tags and has no follow button. A content without a created
 * time gets no text below the name.
 */
function TaggedItem({ content }: { content: CommunityContent }) {
  const { user, created, contentTags } = content
  return (
    <FeedItemCard
      content={content}
      showTime={false}
      header={
        <PersonLine
          user={user}
          name={tagFeedAuthorName(content)}
          below={created && formatPostTime(created)}
          onOpen={() => {
            // Opening from the author line needs a login. The goods are blanked in a shallow copy,
            // so the content in the list keeps its own and the card goes on drawing them as
            // before.
            if (ensureLoggedIn()) openContent({ ...content, goods: undefined }, { opensUsers: true })
          }}
        />
      }
      footer={
        <>
          <ContentTags tags={contentTags} />
          <div className={styles.figures}>
            <ContentFigures content={content} />
          </div>
        </>
      }
    />
  )
}

export default pageModule(HotTagModel, HotTagPage)
