import { useCallback, useDeferredValue, useMemo } from 'react'
import { LongList } from '../../ui/lists/LongList'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { type ContentComment, flattenReplies } from '../content/ContentComment'
import styles from './CommentSection.module.css'
import type { CommentsModel } from './CommentsModel'
import { CommentView, type CommentViewOptions } from './CommentView'

interface CommentSectionProps extends CommentViewOptions {
  model: CommentsModel
}

/** What people say about an item, with all answers. */
export function CommentSection(props: CommentSectionProps) {
  const { model } = props
  // What they're about is shown first.
  const isTheirTurn = useDeferredValue(true, false)
  return (
    <section className={styles.section}>
      {isTheirTurn && (
        <ViewStateBody model={model} onRetry={() => model.load()}>
          {() => <Comments {...props} comments={model.record ?? []} />}
        </ViewStateBody>
      )}
    </section>
  )
}

interface Row {
  comment: ContentComment
  isAnswer: boolean
}

const rowsOf = (comments: readonly ContentComment[]): Row[] =>
  comments.flatMap((comment) => [
    { comment, isAnswer: false },
    ...flattenReplies(comment).map((answer) => ({ comment: answer, isAnswer: true })),
  ])

function Comments({
  comments,
  model,
  opensUsers,
  isReadOnly,
}: CommentSectionProps & { comments: readonly ContentComment[] }) {
  const rows = useMemo(() => rowsOf(comments), [comments])
  const draw = useCallback(
    ({ comment, isAnswer }: Row) => (
      <CommentView
        key={comment.id}
        model={model}
        comment={comment}
        isAnswer={isAnswer}
        opensUsers={opensUsers}
        isReadOnly={isReadOnly}
      />
    ),
    [model, opensUsers, isReadOnly],
  )
  const { countsComments, nobody } = model.place
  if (comments.length === 0) return nobody && <h2 className={styles.title}>{nobody}</h2>
  return (
    <>
      {countsComments && <h2 className={styles.title}>{comments.length}条评论</h2>}
      <LongList items={rows} draw={draw} step={8} />
    </>
  )
}
