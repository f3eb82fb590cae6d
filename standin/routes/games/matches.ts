/*
 * Lists matches, begins them, lets users join and shows ranking and winnings. The matches belong
 * to the shared state, and the imported functions do the beginning, joining and ranking; the
 * routes check the request, call them and shape the result. One record builder serves the lists,
 * the details and the highlights, so a match looks the same in each of them.
 */
import { localTime } from '../../../src/platform/dates'
import type { Api } from '../../api'
import { memberBy } from '../../community/members'
import { type Fields, wholeNumber } from '../../fields'
import {
  begin,
  join,
  lookAt,
  type Match,
  matchesOf,
  playerOf,
  ranking,
  secondsLeft,
  settings,
  titleOf,
  winsOf,
} from '../../games/matches'
import { placeRecord, placesOn } from '../../games/players'
import { fail, ok } from '../../reply'
import type { User } from '../../state'

/** Matches in which users stake beans on their next breathing test. */
export function matchRoutes(api: Api): void {
  const { state } = api

  // Somebody who is no member still gets a record, with the id but no nickname. An empty avatar
  // goes out as null.
  const userRecord = (id: number) => {
    const member = memberBy(state, id)
    return { id, nickname: member?.nickname, avatar: member?.avatar || null }
  }

  // The user is whoever asks, not whoever began the match, and decides nothing but is_join.
  function matchRecord(match: Match, user: User): Fields {
    // Read once, so that the seconds and an end time derived from them agree. A match without an
    // end is shown as ending that far from now: 90 seconds left at 10:00:00 give 10:01:30.
    const seconds = secondsLeft(match)
    const created = localTime(match.created)
    const { id, nickname } = userRecord(match.userId)
    return {
      id: match.id,
      user_id: match.userId,
      type: match.type,
      status: match.isOver ? 2 : 1,
      max_players: match.maxPlayers,
      bet: match.bet,
      end_time: localTime(match.ends ?? new Date(Date.now() + 1000 * seconds)),
      create_time: created,
      update_time: created,
      delete_time: null,
      player_count: match.players.length,
      is_join: playerOf(match, user.id) ? 1 : 0,
      seconds,
      user: { id, nickname },
    }
  }

  // A function rather than a list, so that each request sees the matches as they are at that
  // moment.
  const running = () => matchesOf(state).filter(({ isOver }) => !isOver)
  // Gives undefined for an id that no match has, which the callers must check before using it.
  const matchBy = (id: unknown) => matchesOf(state).find((match) => match.id === wholeNumber(id))

  api.get('game/pk/setting', () =>
    ok({
      pk_bet_num: String(settings.smallestBet),
      pk_bet_max: String(settings.largestBet),
      pk_bet_add: String(settings.betStep),
      pk_user_max: String(settings.players),
      pk_end_time: '1',
      pk_initiator_get: String(settings.initiatorBonus),
      pk_participant_get: String(settings.playerBonus),
      pk_time_list: settings.durations.map(({ value, title, unit }) => ({ value, title, unit })),
    }),
  )

  api.get('game/pk/type', () =>
    ok(([1, 2] as const).map((type) => ({ name: titleOf(type), type: `${type}` }))),
  )

  api.get('game/pk/index', ({ user }) => ok({ data: running().map((match) => matchRecord(match, user)) }))

  api.get('game/pk/list', ({ data, user }) => {
    // Having joined is what counts here, and matches that are over stay in the list.
    const own = matchesOf(state).filter(
      (match) => match.type === wholeNumber(data.type) && playerOf(match, user.id),
    )
    return ok({ data: own.map((match) => ({ id: match.id, pk: matchRecord(match, user) })) })
  })

  api.get('game/pk/info', ({ data, user }) => {
    const match = matchBy(data.id)
    if (!match) return fail('赛事不存在')
    // This has to come before the ranking and the record are built, so that whatever it changes in
    // the match already shows in this answer.
    lookAt(state, match)
    // User 42 in match 3 gets the id 3042, which stays unique while user ids are below 1000. The
    // reward is held back as null until the match is over.
    const player = ranking(state, match).map((one) => ({
      id: 1000 * match.id + one.userId,
      pk_id: match.id,
      user_id: one.userId,
      best_score: String(one.best),
      best_time: one.bestTime ?? null,
      reward: match.isOver ? one.reward : null,
      rank: one.rank,
      create_time: localTime(one.joined),
      user: userRecord(one.userId),
    }))
    return ok({ ...matchRecord(match, user), count: player.length, player })
  })

  api.post('game/pk/save', ({ data, user }) => {
    const type = wholeNumber(data.type)
    const bet = wholeNumber(data.bet)
    // Value and unit must both fit one of the offered durations. The value is compared as text, so
    // 1 and "1" are the same choice.
    const duration = settings.durations.find(
      ({ value, unit }) => value === String(data.value) && unit === data.unit,
    )
    // Both limits are themselves allowed bets.
    const isFair = bet >= settings.smallestBet && bet <= settings.largestBet
    if ((type !== 1 && type !== 2) || !isFair || !duration) return fail('赛事设置有误')
    // The length is added to a time in milliseconds, so it has to be in milliseconds too.
    const match = begin(state, user, { type, bet, ends: new Date(Date.now() + duration.length) })
    return match ? ok({ id: match.id }) : fail('呼吸豆不足')
  })

  api.post('game/pk/play', ({ data, user }) => {
    const match = matchBy(data.id)
    // All refusals stand before the joining, so a match that is over, full or already joined is
    // left as it is. What remains for join to report is a lack of beans.
    if (!match || match.isOver) return fail('比赛已结束')
    if (playerOf(match, user.id)) return fail('您已参加该比赛')
    if (match.players.length >= match.maxPlayers) return fail('此活动已满，去看看其他比赛吧')
    return join(state, match, user) ? ok() : fail('呼吸豆不足')
  })

  // The leader of each of three rankings. One without places yields an empty list that flatMap
  // drops, so there can be fewer than three entries.
  api.get('game/pk/honor', () =>
    ok(
      [6, 7, 8].flatMap((type) =>
        placesOn(state, type)
          .slice(0, 1)
          .map((placed) => placeRecord(state, type, placed)),
      ),
    ),
  )

  api.get('game/pk/match', ({ user }) => {
    // Gives the running match of the highest worth, or undefined if none is running. The sort is
    // stable, so of two equal ones the earlier in the list wins.
    const first = (worth: (match: Match) => number) => {
      const [match] = running().toSorted((a, b) => worth(b) - worth(a))
      return match && matchRecord(match, user)
    }
    // The second choice goes by the stakes of a full match: 5 places at 20 beans count 100 and
    // beat 2 places at 40, however many have joined.
    return ok({
      user: first(({ players }) => players.length),
      bet: first(({ maxPlayers, bet }) => maxPlayers * bet),
    })
  })

  api.get('game/pk/match-list', () => {
    // Here the stakes of those who have really joined are added up: three players at 20 beans make
    // 60.
    const totals = (matches: Match[]) => ({
      user_count: matches.reduce((sum, { players }) => sum + players.length, 0),
      total_reward: matches.reduce((sum, { players, bet }) => sum + players.length * bet, 0),
    })
    const matches = matchesOf(state)
    // The order carries the meaning, as nothing in the totals says which is which: first the
    // matches that are over, then the running ones.
    return ok([totals(matches.filter(({ isOver }) => isOver)), totals(running())])
  })

  // The ids are positions counted from 1, so they belong to the answer and not to a particular
  // win.
  api.get('game/pk/reward', () =>
    ok({
      data: winsOf(state).map(({ userId, reward, rank }, at) => ({
        id: at + 1,
        rank,
        reward,
        user: userRecord(userId),
      })),
    }),
  )
}
