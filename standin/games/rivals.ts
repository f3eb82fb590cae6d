import { memberBy } from '../community/members'
import { type Deed, soon } from '../otherSide'
import type { State, User } from '../state'
import { gamesOf, placesOn } from './players'

/** What the others do while somebody plays: `type` is the board that it shows on. */
const games = {
  bird: { type: 5, figure: 'distance', act: '小鸟飞得更远', done: '的小鸟飞得更远了' },
  tree: { type: 4, figure: 'treeBeans', act: '摇钱树掉得更多', done: '摇下了更多呼吸豆' },
} as const

export type Game = keyof typeof games

const kept = new WeakMap<User, Record<Game, number>>()

/** How often others have changed the places since a user last looked. Who has never looked has something to see. */
export function placeNewsOf(state: State, user: User): Record<Game, number> {
  const news = kept.get(user)
  if (news) return news
  const first = { bird: 1, tree: 1 }
  kept.set(user, first)
  state.cases.unshift({
    id: `rivals-${user.id}`,
    title: '呼吸游戏排行榜',
    acts: () => ({
      [games.bird.act]: () => overtake(state, user, 'bird'),
      [games.tree.act]: () => overtake(state, user, 'tree'),
    }),
  })
  return first
}

/** The last of the others becomes the first. */
function overtake(state: State, user: User, game: Game): Deed {
  const { type, figure, done } = games[game]
  const places = placesOn(state, type)
  const { players } = gamesOf(state)
  const rival = places.findLast(({ userId }) => players.has(userId))!
  return {
    user,
    title: '排行榜有变化',
    content: `${memberBy(state, rival.userId)?.nickname}${done}。`,
    about: [2, 40],
    do: () => {
      players.get(rival.userId)![figure] = places[0]!.figures[figure] + 8
      placeNewsOf(state, user)[game]++
    },
  }
}

/** Once the user knows the places, somebody changes them. */
export function lookAtPlaces(state: State, user: User, game: Game): void {
  placeNewsOf(state, user)[game] = 0
  soon(state, 40, () => placeNewsOf(state, user)[game] === 0, overtake(state, user, game))
}
