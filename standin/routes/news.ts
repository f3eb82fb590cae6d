import type { Api } from '../api'
import { type Adviser, tribeBy } from '../care/advisers'
import { talkTypes } from '../care/bills'
import { newIn, notice } from '../care/talks'
import { isAnswered, questionsOf } from '../community/questions'
import { type Fields, text } from '../fields'
import { ok } from '../reply'
import type { State, User } from '../state'

/** Something of which the user is told how much is new, until they have seen it. */
interface News {
  count: (state: State, user: User, adviser: Adviser) => number
  forget: (state: State, user: User, adviser?: Adviser) => void
}

const newAnswers = (state: State, user: User, adviser?: Adviser) =>
  questionsOf(state)
    .filter(({ author, question }) => author === user.id && question.adviser === adviser)
    .flatMap(({ question }) => (isAnswered(question) && !question.answer?.isKnown ? question.answer! : []))

/** What an adviser wrote. It's forgotten in every tribe at once. */
const messages = (talkType: number): News => ({
  count: (state, user, { doctor }) => newIn(state, user, talkType, doctor.userId),
  forget: (state, user) => notice(state, user, talkType),
})

const kinds: Record<string, News> = {
  trend_tribe_joined: {
    count: (_state, _user, { news }) => news,
    forget: (_state, _user, adviser) => {
      if (adviser) adviser.news = 0
    },
  },
  trend_my_question: {
    count: (...whose) => newAnswers(...whose).length,
    forget: (...whose) => {
      for (const answer of newAnswers(...whose)) answer.isKnown = true
    },
  },
  trend_tribe_health_advice: messages(talkTypes.health_advice),
  trend_tribe_report_advice: messages(talkTypes.report_advice),
}

/** What is new for a user in the tribes. */
export function newsRoutes(api: Api): void {
  const { state } = api
  const entries = (data: Fields) =>
    ((data.trend_list ?? []) as Fields[]).map(({ trend_name, tribe_id }) => ({
      trend_name,
      kind: kinds[text(trend_name)],
      adviser: tribeBy(state, tribe_id),
    }))

  api.get('user/trend', ({ data, user }) =>
    ok({
      data: entries(data).map(({ trend_name, kind, adviser }) => ({
        trend_name,
        trend_count: adviser ? (kind?.count(state, user, adviser) ?? 0) : 0,
      })),
    }),
  )
  api.delete('user/trend', ({ data, user }) => {
    for (const { kind, adviser } of entries(data)) kind?.forget(state, user, adviser)
    return ok()
  })
}
