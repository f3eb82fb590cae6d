import type { Api } from '../api'
import { type Adviser, tribeBy } from '../care/advisers'
import { talkTypes } from '../care/bills'
import { newIn, notice } from '../care/talks'
import { isAnswered, questionsOf } from '../community/questions'
import { type Fields, text } from '../fields'
import { type Game, placeNewsOf } from '../games/rivals'
import { ok } from '../reply'
import type { State, User } from '../state'

/** Something of which the user is told how much is new, until they have seen it. */
interface News {
  /** Nothing where it belongs to a tribe and none is named. */
  count: (state: State, user: User, adviser?: Adviser) => number | undefined
  forget: (state: State, user: User, adviser?: Adviser) => void
}

const newAnswers = (state: State, user: User, adviser?: Adviser) =>
  questionsOf(state)
    .filter(({ author, question }) => author === user.id && question.adviser === adviser)
    .flatMap(({ question }) => (isAnswered(question) && !question.answer?.isKnown ? question.answer! : []))

/** What an adviser wrote. It's forgotten in every tribe at once. */
const messages = (talkType: number): News => ({
  count: (state, user, adviser) => adviser && newIn(state, user, talkType, adviser.doctor.userId),
  forget: (state, user) => notice(state, user, talkType),
})

/** Where others have changed the places of a game. */
const places = (game: Game): News => ({
  count: (state, user) => placeNewsOf(state, user)[game],
  forget: (state, user) => {
    placeNewsOf(state, user)[game] = 0
  },
})

const kinds: Record<string, News> = {
  trend_bird_talent: places('bird'),
  trend_tree_talent: places('tree'),
  trend_tribe_joined: {
    count: (_state, _user, adviser) => adviser?.news,
    forget: (_state, _user, adviser) => {
      if (adviser) adviser.news = 0
    },
  },
  trend_my_question: {
    count: (state, user, adviser) => adviser && newAnswers(state, user, adviser).length,
    forget: (...whose) => {
      for (const answer of newAnswers(...whose)) answer.isKnown = true
    },
  },
  trend_tribe_health_advice: messages(talkTypes.health_advice),
  trend_tribe_report_advice: messages(talkTypes.report_advice),
}

/** What is new for a user in the tribes and the games. */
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
        trend_count: kind?.count(state, user, adviser) ?? 0,
      })),
    }),
  )
  api.delete('user/trend', ({ data, user }) => {
    for (const { kind, adviser } of entries(data)) kind?.forget(state, user, adviser)
    return ok()
  })
}
