import { Heart } from 'lucide-react'
import { type MouseEvent, memo } from 'react'
import { readUserId } from '../../api/identity'
import { openPage } from '../../navigation/navigator'
import { isCancelled } from '../../session/records/UserInfo'
import { SmallTag } from '../../ui/controls/SmallTag'
import type { ContentComment } from '../content/ContentComment'
import { MoreButton } from '../content/MoreButton'
import { ReactionButton } from '../content/ReactionButton'
import { formatPostTime } from '../content/times'
import { UserHomePage } from '../pages'
import { commentDisplayName } from '../people/names'
import { PersonLine } from '../people/PersonLine'
import { type CommentsModel, isOwnComment } from './CommentsModel'
import styles from './CommentView.module.css'

export interface CommentViewOptions {
  /** Whether taps on people open their pages. */
  opensUsers?: boolean
  /** Where there's no field to answer in. */
  isReadOnly?: boolean
}

interface CommentViewProps extends CommentViewOptions {
  model: CommentsModel
  comment: ContentComment
  isAnswer: boolean
}

/** What somebody says, and what the user can do about it. */
export const CommentView = memo((props: CommentViewProps) => {
  const { model, comment, isAnswer, opensUsers, isReadOnly } = props
  const { puser, pinglun, pl_date, ispraise, praise_count } = comment
  if (!comment.user) return null
  const user = model.shown(comment.user)
  const { countsPraise, keepsNames, opensOwnPage } = model.place
  const viewer = readUserId()
  const answer = ({ currentTarget }: MouseEvent) => {
    model.write(comment)
    keepAboveKeyboard(currentTarget)
  }
  const isOwn = isOwnComment(comment)
  const opensAuthor = opensUsers && user.id && !isCancelled(user) && (opensOwnPage || !isOwn)
  const openAuthor = opensAuthor ? () => openPage(UserHomePage, { userId: Number(user.id) }) : undefined
  return (
    <li className={styles.comment} data-answer={isAnswer}>
      <PersonLine
        user={user}
        name={commentDisplayName(user, viewer, keepsNames && !isAnswer)}
        isAnswer={isAnswer}
        beside={model.isTribeOwner(comment) && <SmallTag title="部落主" />}
        onOpen={openAuthor}
        end={
          <ReactionButton
            icon={Heart}
            isGiven={ispraise !== 0}
            className={styles.praise}
            aria-label="点赞"
            onClick={() => model.togglePraise(comment)}
          >
            {countsPraise && !isAnswer && praise_count}
          </ReactionButton>
        }
      />
      <div className={styles.said}>
        {/* A tap on what somebody answered does what the button below it says. */}
        {isAnswer && !isReadOnly && (
          <button type="button" className={styles.answer} tabIndex={-1} aria-hidden onClick={answer} />
        )}
        <p>
          {puser && (
            <>
              回复{' '}
              <button type="button" className={styles.name} disabled={!openAuthor} onClick={openAuthor}>
                {commentDisplayName(model.shown(puser), viewer)}：
              </button>
            </>
          )}
          {pinglun}
        </p>
        <div className={styles.actions}>
          {pl_date && <span>{formatPostTime(pl_date)}</span>}
          {!isReadOnly && (
            <button type="button" className={styles.action} onClick={answer}>
              回复
            </button>
          )}
          {isOwn ? (
            <button type="button" className={styles.action} onClick={() => model.delete(comment)}>
              删除
            </button>
          ) : (
            <MoreButton onClick={() => model.openMore(comment)} />
          )}
        </div>
      </div>
    </li>
  )
})

/** The phone's keyboard comes up a little later, sometimes in steps, and would cover what is being answered. */
function keepAboveKeyboard(element: Element) {
  const signal = AbortSignal.timeout(2000)
  addEventListener('resize', () => element.scrollIntoView({ block: 'nearest' }), { signal })
}
