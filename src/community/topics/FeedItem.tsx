/*
 * Draws one content of a feed as a card, with its author and a follow button on top and tags,
 * topic, hot comment and figures below. FeedItem lays out the card, and Author works out the name,
 * badges and follow button from the same content. Neither keeps state of its own: the button
 * follows isfocus, so it changes when the content is drawn again with a new value.
 */
import { Flame, Hash, MoreHorizontal } from 'lucide-react'
import { openPage } from '../../app/navigation/navigator'
import { ensureLoggedIn } from '../../app/session'
import { readUserId } from '../../app/UserCenterModel'
import { PillTextButton } from '../../ui/controls/buttons'
import { LabelChip } from '../../ui/controls/LabelChip'
import { showToast } from '../../ui/overlays/toast'
import { toggleFollow } from '../content/actions'
import { authorIdOf, type CommunityContent } from '../content/CommunityContent'
import { ContentFigures } from '../content/ContentFigures'
import { ContentTags } from '../content/ContentTags'
import { FeedItemCard } from '../content/FeedItemCard'
import { authorDisplayName } from '../content/names'
import { PersonLine } from '../content/PersonLine'
import { formatElapsedTime } from '../content/times'
import { TopicListPage, UserHomePage } from '../pages'
import { authorCredentialTexts } from '../people/credentials'
import styles from './FeedItem.module.css'

interface FeedItemProps {
  content: CommunityContent
  /**
   * The item only passes the tap on; what happens then is up to whoever draws it.
   */
  onMore: () => void
}

/** An item of a feed, with all that the user can do about it and its author. */
export function FeedItem({ content, onMore }: FeedItemProps) {
  // A missing topic or hot comment is skipped, but contentTags has to be a list, since it is cut
  // to its first three: of five tags the last two don't show.
  const { topic, hotComment, contentTags } = content
  return (
    <FeedItemCard
      content={content}
      opensUsers
      showTime={false}
      header={<Author content={content} />}
      footer={
        <>
          <ContentTags tags={contentTags.slice(0, 3)}>
            {topic && (
              <button
                type="button"
                className={styles.topic}
                onClick={() => openPage(TopicListPage, { chooses: false })}
              >
                <Hash size={16} aria-hidden /> {topic.title}
              </button>
            )}
          </ContentTags>
          {hotComment && (
            <p className={styles.hot}>
              <Flame size={16} aria-label="热评" /> {hotComment.pinglun}
            </p>
          )}
          <ContentFigures content={content}>
            <span>{formatElapsedTime(content.created)}</span>
            <button type="button" className={styles.more} aria-label="更多" onClick={onMore}>
              <MoreHorizontal size={20} aria-hidden />
            </button>
          </ContentFigures>
        </>
      }
    />
  )
}

function Author({ content }: { content: CommunityContent }) {
  const { user, isfocus } = content
  const authorId = authorIdOf(content)
  // An author without a doctor or a tribe simply isn't official; user itself must be there.
  const isOfficial = user.doctor?.tribe?.is_official === 1
  const { bm, yy } = authorCredentialTexts(content)
  // Without a login nothing is sent. The toast waits until toggleFollow has worked and goes by
  // isfocus as it was when this was drawn: 0 means the user has just begun to follow, another
  // value that they have stopped.
  const follow = async () => {
    if (!ensureLoggedIn()) return
    if (await toggleFollow(authorId, isfocus !== 0)) showToast(isfocus === 0 ? '已关注' : '已取消关注')
  }
  // The official chip takes the place of bm, so the two never stand together. Where cancel is 2
  // there's no home page to open, and users get no follow button on what they wrote themselves.
  return (
    <PersonLine
      user={user}
      name={authorDisplayName(content)}
      beside={isOfficial ? <LabelChip title="官方" /> : bm}
      below={yy}
      onOpen={user.cancel === 2 ? undefined : () => openPage(UserHomePage, { userId: Number(user.id) })}
      end={
        authorId !== readUserId() && (
          <PillTextButton aria-pressed={isfocus !== 0} onClick={follow}>
            {isfocus === 0 ? '关注' : '已关注'}
          </PillTextButton>
        )
      }
    />
  )
}
