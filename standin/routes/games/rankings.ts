/*
 * Serves the boards of the games and pays beans for a user's own place. One handler builds every
 * board and adds the record of whoever asks; the bird and tree routes call lookAtPlaces first, so
 * its effects already show. Claiming works out the same record again, so the reward shown and the
 * reward paid follow one rule.
 */
import type { Api } from '../../api'
import { changeBeans } from '../../beans'
import { type Fields, wholeNumber } from '../../fields'
import { figuresOf, placeRecord, placesOn } from '../../games/players'
import { lookAtPlaces } from '../../games/rivals'
import { fail, ok } from '../../reply'
import type { User } from '../../state'

/** Who has got how far in the breath games. */
export function rankingRoutes({ get, post, state }: Api): void {
  /** By "talent_id". */
  const claimed = new Set<number>()

  /** For a place among the best in "功力". */
  const rewardOf = (type: number, rank: number, talentId: number) =>
    [1, 9].includes(type) && rank > 0 && !claimed.has(talentId) ? Math.max(10, 60 - 10 * rank) : 0

  // Rank 0 stands for no place: it goes out as an empty text and earns nothing. In the rewarded
  // types rank 1 brings 50 and rank 4 brings 20, while from rank 5 on it stays at 10.
  function ownRecord(user: User, type: number) {
    const rank = placesOn(state, type).find(({ userId }) => userId === user.id)?.rank ?? 0
    const figures = figuresOf(state, user)
    const own = placeRecord(state, type, { userId: user.id, figures, rank })
    const id = Number(own.id)
    return { ...own, id, rank: rank || '', reward: rewardOf(type, rank, id) }
  }

  const board = ({ data, user }: { data: Fields; user: User }) => {
    const type = wholeNumber(data.type, 1)
    const places = placesOn(state, type).map((placed) => placeRecord(state, type, placed))
    return ok({ data: places, personal: ownRecord(user, type) })
  }

  get('game/swordsman/talenlist', board)
  get('game/pk/talenlist', board)
  get('game/bird/talenlist', (request) => {
    lookAtPlaces(state, request.user, 'bird')
    return board(request)
  })
  get('game/swordsman/treegoldlist', (request) => {
    lookAtPlaces(state, request.user, 'tree')
    return board(request)
  })

  post('game/swordsman/talentreward', ({ data, user }) => {
    const talentId = wholeNumber(data.talent_id)
    // The search covers the user's own records, so the id of somebody else's place finds nothing.
    const own = [1, 9].map((type) => ownRecord(user, type)).find(({ id }) => id === talentId)
    // No match, no place and a reward already claimed all end here, the last two because the
    // reward is then 0.
    if (!own?.reward) return fail('没有可领取的奖励')
    claimed.add(talentId)
    changeBeans(user, own.reward, '功力榜奖励')
    return ok()
  })
}
