import { LockKeyhole, LockKeyholeOpen } from 'lucide-react'
import type { ReactNode } from 'react'
import textIcon from '../../ui/textIcon.module.css'
import { useByTheClock } from '../../ui/useByTheClock'
import { openQuestion } from '../content/openContent'
import type { TribeQuestion } from '../content/TribeQuestion'
import { QuestionCard } from './QuestionCard'
import styles from './QuestionListItem.module.css'
import { QuestionNameLine } from './QuestionNameLine'
import { QuestionPanel } from './QuestionPanel'
import { QuestionState, questionState } from './questionState'

export interface QuestionListItemProps {
  question: TribeQuestion
  /** Says who may read the answer. */
  showVisibility?: boolean
  /** Takes the place of the line that says who asked or answered. */
  header?: ReactNode
}

/** A question in a list. */
export function QuestionListItem({ question, showVisibility, header }: QuestionListItemProps) {
  const state = useByTheClock(() => questionState(question, 'list'))
  return (
    <article className={styles.card}>
      <button
        type="button"
        className={styles.open}
        aria-label={question.content?.title || '查看详情'}
        onClick={() => openQuestion(question, state >= QuestionState.waiting)}
      />
      {showVisibility && <Visibility isPrivate={question.visible === 1} />}
      {header === undefined ? <QuestionNameLine question={question} state={state} /> : header}
      <QuestionCard question={question} state={state} place="list" />
      <div>
        <QuestionPanel question={question} state={state} place="list" />
      </div>
    </article>
  )
}

function Visibility({ isPrivate }: { isPrivate: boolean }) {
  const Icon = isPrivate ? LockKeyhole : LockKeyholeOpen
  return (
    <p className={styles.visibility}>
      <Icon className={textIcon.icon} aria-hidden /> {isPrivate ? '仅自己可见' : '公开'}
    </p>
  )
}
