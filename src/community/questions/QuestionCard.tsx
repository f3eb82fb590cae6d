import { CircleHelp } from 'lucide-react'
import { readUserId } from '../../api/identity'
import { SmallTag } from '../../ui/controls/SmallTag'
import { PictureButtons, PictureGrid } from '../../ui/images/PictureGrid'
import { phrases } from '../../ui/phrases'
import textIcon from '../../ui/textIcon.module.css'
import { decimalText } from '../../ui/texts/decimalText'
import type { TribeQuestion } from '../content/TribeQuestion'
import { plainText } from '../content/texts'
import { formatPostTime } from '../content/times'
import { tribeOwnerName } from '../people/names'
import { askerDetails } from './askers'
import styles from './QuestionCard.module.css'
import { type QuestionPlace, QuestionState } from './questionState'

interface QuestionCardProps {
  question: TribeQuestion
  state: number
  place: QuestionPlace
}

/** What was asked: in a list cut to its beginning, on its own page in full. */
export function QuestionCard({ question, state, place }: QuestionCardProps) {
  const { reward = 0, anonymous, content } = question
  const { title, fulltext, img = [] } = content ?? {}
  const text = plainText(fulltext)
  return (
    <div className={styles.question} data-place={place}>
      <p className={styles.asker}>
        <span>
          <CircleHelp className={textIcon.icon} aria-hidden /> {askerDetails(question, readUserId())}
        </span>
        {reward !== 0 && <SmallTag title={`悬赏${decimalText(reward)}元`} />}
        {anonymous === 1 && <SmallTag title="匿名提问" />}
      </p>
      <div className={styles.asked} data-answered={state === QuestionState.answered}>
        {title && <h3>{phrases(title)}</h3>}
        {text && <p>{text}</p>}
        {img.length > 1 && <PictureGrid images={img} count={place === 'list' ? 3 : undefined} />}
        {img.length === 1 && (
          <div className={styles.picture}>
            <PictureButtons images={img} small />
          </div>
        )}
      </div>
      <p className={styles.source}>{phrases(sourceOf(question, state, place))}</p>
    </div>
  )
}

/** Whom it was put to, or who has answered, and when. */
function sourceOf(question: TribeQuestion, state: number, place: QuestionPlace): string {
  const { doctor, answer_time, create_time, update_time } = question
  const name = tribeOwnerName(doctor)
  if (state === QuestionState.answered) return `来自${name}医生的回答·${formatPostTime(answer_time ?? '')}`
  const isNews = place === 'list' && state !== QuestionState.waiting
  return `正在向${name}医生的提问·${formatPostTime((isNews ? update_time : create_time) ?? '')}`
}
