import { Bookmark, Heart, MessageCircleMore, MoreHorizontal } from 'lucide-react'
import { useState } from 'react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { PullToRefresh } from '../../ui/lists/PullToRefresh'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { useByTheClock } from '../../ui/useByTheClock'
import { useModel } from '../../ui/useModel'
import { CommentBar, CommentSection } from '../comments'
import { ReactionButton } from '../content/ReactionButton'
import { QuestionCard } from './QuestionCard'
import { QuestionDetailModel } from './QuestionDetailModel'
import styles from './QuestionDetailPage.module.css'
import { QuestionNameLine } from './QuestionNameLine'
import { QuestionPanel } from './QuestionPanel'
import { questionState } from './questionState'

const DISCLAIMER = {
  /** Can always be read, whatever the size of the letters. */
  start:
    '[Ombrix]问答功能只作为健康咨询类建议供用户参考，不可作为诊断、处方、确诊和治疗依据，也不具备任何法律效力，并不能代',
  rest: '替医生面诊和医院诊断。若用户以此为诊断依据所造成的任何损失由提问者自行负责，[Ombrix]平台不承担任何责任。',
}

interface Props {
  model: QuestionDetailModel
}

function QuestionDetailPage({ model }: Props) {
  const { content, question, comments, takesComments } = useModel(model)
  return (
    <PageFrame
      title="详情"
      onBack={() => model.back()}
      actions={
        <>
          <ReactionButton
            icon={Bookmark}
            size={24}
            isGiven={content?.shoucang === 1}
            aria-label="收藏"
            onClick={() => model.toggleKept()}
          />
          {question?.answer_time && (
            <button type="button" aria-label="更多" onClick={() => model.openMore()}>
              <MoreHorizontal size={24} />
            </button>
          )}
        </>
      }
      footer={content && takesComments && <CommentBar model={comments} />}
      background="#fff"
      ownScroll
    >
      <ViewStateBody model={model} onRetry={() => model.load()}>
        {() => (
          <PullToRefresh onRefresh={() => model.refresh()}>
            <Question model={model} />
            <CommentSection model={comments} opensUsers isReadOnly={!takesComments} />
          </PullToRefresh>
        )}
      </ViewStateBody>
    </PageFrame>
  )
}

function Question({ model }: Props) {
  const question = model.question!
  const state = useByTheClock(() => questionState(question, 'detail'))
  return (
    <article className={styles.question}>
      <QuestionNameLine question={question} state={state} />
      <QuestionCard question={question} state={state} place="detail" />
      <QuestionPanel question={question} state={state} place="detail" />
      <Disclaimer />
      {model.takesComments && <Reactions model={model} />}
    </article>
  )
}

function Disclaimer() {
  const [isExpanded, setExpanded] = useState(false)
  return (
    <p className={styles.disclaimer}>
      {DISCLAIMER.start}
      {isExpanded && DISCLAIMER.rest}
      {'  '}
      <button type="button" className={styles.toggle} onClick={() => setExpanded(!isExpanded)}>
        {isExpanded ? '收起' : '展开'}
      </button>
    </p>
  )
}

function Reactions({ model }: Props) {
  const { content_pingluns_count, community_praises_count, ispraise } = model.content!
  return (
    <div className={styles.reactions}>
      <button
        type="button"
        aria-label={`评论${content_pingluns_count || ''}`}
        onClick={() => model.comments.write()}
      >
        <MessageCircleMore size={18} aria-hidden /> {content_pingluns_count || '评论'}
      </button>
      <ReactionButton
        icon={Heart}
        isGiven={ispraise !== 0}
        aria-label={`点赞${community_praises_count || ''}`}
        onClick={() => model.praise()}
      >
        {community_praises_count || '点赞'}
      </ReactionButton>
    </div>
  )
}

export default pageModule(QuestionDetailModel, QuestionDetailPage)
