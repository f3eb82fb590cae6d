/*
 * Turns a question's state into the panel that goes with it: a countdown with a pay button, a
 * short notice, or the answer. QuestionPanel branches on the state it is handed, and Answer comes
 * back to the same notice while a review runs or after a removal. The notice asks offersToAskAgain
 * whether it should be a button, which works the state out anew from question and place, so state
 * has to be computed for that same place.
 */
import { MessageCircleQuestion } from 'lucide-react'
import { backEndMoment } from '../../api'
import { VoiceClip } from '../../media/voice'
import { PayCountdown } from '../../payment'
import { PillTextButton } from '../../ui/controls/buttons'
import { phrases } from '../../ui/phrases'
import textIcon from '../../ui/textIcon.module.css'
import type { TribeQuestion } from '../content/TribeQuestion'
import styles from './QuestionPanel.module.css'
import { askAgain, payQuestion } from './questionActions'
import {
  isAnswerRemoved,
  isUnderReview,
  offersToAskAgain,
  type QuestionPlace,
  QuestionState,
} from './questionState'

interface QuestionPanelProps {
  question: TribeQuestion
  state: number
  place: QuestionPlace
}

/** What has become of a question, and what its asker can do about that. */
export function QuestionPanel(props: QuestionPanelProps) {
  const { question, state } = props
  switch (state) {
    case QuestionState.unpaid:
      return <Unpaid question={question} />
    case QuestionState.lapsed:
      return <Said {...props}>订单已超过支付时间，订单已过期</Said>
    case QuestionState.missed:
      return <Said {...props}>部落主未在规定时间内回答，问题已过期</Said>
    case QuestionState.waiting:
      return <Said {...props}>问题还未回答，请耐心等待</Said>
    // Besides answered, a number that matches none of the cases above lands here too.
    default:
      return <Answer {...props} />
  }
}

/** Where the answer won't come any more, a tap asks again. */
function Said({ question, state, place, children }: QuestionPanelProps & { children: string }) {
  const text = phrases(children)
  if (offersToAskAgain(question, place))
    return (
      <button type="button" className={styles.panel} onClick={() => askAgain(question)}>
        {text} <b>重新提问</b>
      </button>
    )
  // An answer under review comes through here with the state answered, so no deadline is shown
  // with it even when end_time is set.
  return (
    <p className={styles.panel}>
      {text}{' '}
      {state === QuestionState.waiting && question.end_time && (
        <span className={styles.time}>{phrases(`截止时间 ${question.end_time}`)}</span>
      )}
    </p>
  )
}

function Unpaid({ question }: { question: TribeQuestion }) {
  // Without a readable pay_time the question stays unpaid, since an unknown moment never passes;
  // zeros then stand in for the countdown and the button remains.
  const until = backEndMoment(question.pay_time)
  return (
    <div className={styles.panel} data-payable>
      <p>
        悬赏问答未支付
        <span className={styles.time}>
          支付倒计时 {until === undefined ? '00:00:00' : <PayCountdown until={until} />}
        </span>
      </p>
      <PillTextButton filled onClick={() => payQuestion(question)}>
        去支付
      </PillTextButton>
    </div>
  )
}

function Answer(props: QuestionPanelProps) {
  const { question, place } = props
  const { answer, audio_url, audio_time, reward = 0 } = question
  const content = () => {
    // This has to come before the audio and the text, because an answer under review may already
    // carry them and would be shown.
    if (isUnderReview(question)) return <Said {...props}>回答内容正在审核中，审核完成后可查看</Said>
    if (isAnswerRemoved(question))
      return (
        <>
          <Said {...props}>此回答存在违规，已删除</Said>
          {reward > 0 && <p className={styles.refund}>悬赏金额稍后会退还到您的支付账户中</p>}
        </>
      )
    // Audio wins over text when there are both. A missing audio_time gives NaN and an empty one 0,
    // and both become undefined, so no false length is passed on.
    if (audio_url) return <VoiceClip address={audio_url} seconds={Number(audio_time) || undefined} isPost />
    return (
      <p className={styles.answer} data-place={place}>
        {answer}
      </p>
    )
  }
  return (
    <section className={styles.answered}>
      <h4>
        <MessageCircleQuestion className={textIcon.icon} aria-hidden /> 问题分析
      </h4>
      {content()}
    </section>
  )
}
