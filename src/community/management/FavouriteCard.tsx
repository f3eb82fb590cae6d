import { Bookmark } from 'lucide-react'
import { readUserId } from '../../api/identity'
import { openPage } from '../../navigation/navigator'
import { LabelChip } from '../../ui/controls/LabelChip'
import { ContentType } from '../content/CommunityContent'
import { FeedItemCard } from '../content/FeedItemCard'
import { FigureWords } from '../content/FigureWords'
import { ReactionButton } from '../content/ReactionButton'
import { formatElapsedTime } from '../content/times'
import { UserHomePage } from '../pages'
import { tribeOwnerName } from '../people/names'
import { PersonLine } from '../people/PersonLine'
import { QuestionListItem } from '../questions/QuestionListItem'
import { type CollectedContent, shownAuthor } from './CollectedContent'
import styles from './ContentManagementPage.module.css'

interface FavouriteCardProps {
  favourite: CollectedContent
  onToggle: () => void
}

export function FavouriteCard({ favourite, onToggle }: FavouriteCardProps) {
  const { content, question } = favourite
  const { type } = content
  const header = <Header favourite={favourite} onToggle={onToggle} />
  if (type === ContentType.question) return <QuestionListItem question={question} header={header} />
  return (
    <FeedItemCard
      content={content}
      showTime={false}
      opensUsers
      header={header}
      footer={<FigureWords content={content} seen={type === ContentType.video ? '播放' : '浏览'} />}
    />
  )
}

function Header({ favourite, onToggle }: FavouriteCardProps) {
  const { content, question } = favourite
  const { tribe, type, shoucang, created } = content
  const { user, name, userId } = shownAuthor(favourite, readUserId())
  const place = tribe ? (tribe.title ?? '') : '社区'
  return (
    <PersonLine
      user={user}
      name={name}
      beside={tribe?.is_official === 1 && <LabelChip title="官方" />}
      below={
        type === ContentType.question
          ? `来自${tribeOwnerName(question.doctor)}医生的部落`
          : [formatElapsedTime(created), `来自${place}`].filter(Boolean).join(' · ')
      }
      onOpen={() => userId && openPage(UserHomePage, { userId })}
      disabled={!userId}
      end={
        <ReactionButton
          icon={Bookmark}
          size={24}
          isGiven={shoucang === 1}
          className={styles.keep}
          aria-label="收藏"
          onClick={onToggle}
        />
      }
    />
  )
}
