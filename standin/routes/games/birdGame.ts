import { localDate } from '../../../src/platform/dates'
import type { Api } from '../../api'
import { wholeNumber } from '../../fields'
import { gamesOf } from '../../games/players'
import { ok } from '../../reply'
import type { User } from '../../state'

const FLIGHTS_A_DAY = 10

/** How far a user's bird has flown, and how often it still may today. */
export function birdGameRoutes(api: Api): void {
  const flightsOf = (user: User) => gamesOf(api.state).flights.filter(({ userId }) => userId === user.id)

  api.get('game/bird/number', ({ user }) => {
    const flown = flightsOf(user).filter(({ date }) => date === localDate())
    return ok({ num: Math.max(0, FLIGHTS_A_DAY - flown.length) })
  })

  // The game record of a person has the person's own id.
  api.get('game/bird/reportid', ({ data }) => ok(wholeNumber(data.jzrid)))

  api.post('game/bird/save', ({ data, user }) => {
    gamesOf(api.state).flights.push({
      userId: user.id,
      metres: wholeNumber(data.best_distance),
      date: localDate(),
    })
    return ok({ best_distance: Math.max(...flightsOf(user).map(({ metres }) => metres)) }, '保存成功')
  })
}
