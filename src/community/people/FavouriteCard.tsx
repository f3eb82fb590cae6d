import { Bookmark } from 'lucide-react'
import { openPage } from '../../app/navigation/navigator'
import { readUserId } from '../../app/UserCenterModel'
import { LabelChip } from '../../ui/controls/LabelChip'
import { ContentType } from '../content/CommunityContent'
import { FeedItemCard } from '../content/FeedItemCard'
import { FigureWords } from '../content/FigureWords'
import { openQuestion } from '../content/openContent'
import { ReactionButton } from '../content/ReactionButton'
import { formatElapsedTime } from '../content/times'
import { UserHomePage } from '../pages'
import { type CollectedContent, shownAuthor } from './CollectedContent'
import styles from './ContentManagementPage.module.css'
import { PersonLine } from './PersonLine'

interface FavouriteCardProps {
  favourite: CollectedContent
  onToggle: () => void
}

export function FavouriteCard({ favourite, onToggle }: FavouriteCardProps) {
  const { content, question } = favourite
  const { tribe, type, shoucang } = content
  const { user, name, userId } = shownAuthor(favourite, readUserId())
  const isQuestion = type === ContentType.question
  const isKept = shoucang === 1
  return (
    <FeedItemCard
      content={content}
      showTime={false}
      opensUsers
      onOpen={isQuestion ? () => openQuestion(question) : undefined}
      header={
        <PersonLine
          user={user}
          name={name}
          beside={tribe?.is_official === 1 && <LabelChip title="官方" />}
          below={
            isQuestion
              ? `来自${question.doctor?.name ?? ''}医生的部落`
              : [formatElapsedTime(content.created), `来自${tribe ? (tribe.title ?? '') : '社区'}`]
                  .filter(Boolean)
                  .join(' · ')
          }
          onOpen={() => userId && openPage(UserHomePage, { userId })}
          disabled={!userId}
          end={
            <ReactionButton
              icon={Bookmark}
              size={24}
              isGiven={isKept}
              className={styles.keep}
              aria-label="收藏"
              onClick={onToggle}
            />
          }
        />
      }
      footer={
        !isQuestion && <FigureWords content={content} seen={type === ContentType.video ? '播放' : '浏览'} />
      }
    />
  )
}
