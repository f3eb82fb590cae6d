import { Flame, Hash } from 'lucide-react'
import { openPage } from '../../navigation/navigator'
import { isCancelled } from '../../session/records/UserInfo'
import { LabelChip } from '../../ui/controls/LabelChip'
import { authorIdOf, type CommunityContent } from '../content/CommunityContent'
import { ContentFigures } from '../content/ContentFigures'
import { ContentTags } from '../content/ContentTags'
import { FeedItemCard } from '../content/FeedItemCard'
import { MoreButton } from '../content/MoreButton'
import { showContentActions } from '../content/showContentActions'
import { formatElapsedTime } from '../content/times'
import { TopicListPage, UserHomePage } from '../pages'
import { authorCredentialTexts } from '../people/credentials'
import { FollowButton } from '../people/FollowButton'
import { authorDisplayName } from '../people/names'
import { PersonLine } from '../people/PersonLine'
import styles from './FeedItem.module.css'

interface FeedItemProps {
  content: CommunityContent
  /** The user follows its author now, or no longer. */
  onFollowed: () => void
}

/** An item of a feed, with all that the user can do about it and its author. */
export function FeedItem({ content, onFollowed }: FeedItemProps) {
  const { topic, hotComment, contentTags } = content
  return (
    <FeedItemCard
      content={content}
      opensUsers
      showTime={false}
      header={<Author content={content} onFollowed={onFollowed} />}
      footer={
        <>
          <ContentTags tags={contentTags.slice(0, 3)}>
            {topic?.title && (
              <button
                type="button"
                className={styles.topic}
                onClick={() => openPage(TopicListPage, { chooses: false })}
              >
                <Hash size={16} aria-hidden /> {topic.title}
              </button>
            )}
          </ContentTags>
          {hotComment?.pinglun && (
            <p className={styles.hot}>
              <Flame size={16} aria-label="热评" /> {hotComment.pinglun}
            </p>
          )}
          <div className={styles.end}>
            <ContentFigures content={content}>
              <span>{formatElapsedTime(content.created)}</span>
            </ContentFigures>
            <MoreButton onClick={() => showContentActions(content)} />
          </div>
        </>
      }
    />
  )
}

function Author({ content, onFollowed }: FeedItemProps) {
  const { user, isfocus } = content
  const userId = authorIdOf(content)
  const isOfficial = user.doctor?.tribe?.is_official === 1
  const { bm, yy } = authorCredentialTexts(content)
  return (
    <PersonLine
      user={user}
      name={authorDisplayName(content)}
      beside={isOfficial ? <LabelChip title="官方" /> : bm}
      below={yy}
      onOpen={() => openPage(UserHomePage, { userId })}
      disabled={isCancelled(user)}
      end={<FollowButton userId={userId} isFollowed={isfocus !== 0} onChanged={onFollowed} />}
    />
  )
}
