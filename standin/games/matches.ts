import { expiratoryGradeText } from '../../src/measure/breath'
import { localTime } from '../../src/platform/dates'
import { userBy } from '../accounts'
import { changeBeans } from '../beans'
import { memberBy } from '../community/members'
import { halves } from '../health/reportRecords'
import { type BreathReport, figure, reportsOf, testsOf } from '../health/reports'
import { sendMessage } from '../messages'
import { type Deed, soon } from '../otherSide'
import type { State, User } from '../state'
import { gamesOf } from './players'

const MINUTE = 60_000
const HOUR = 60 * MINUTE

/** What a match compares: 1 the lungs' volume in ml, 2 the strength of breathing in in cmH2O. */
type MatchType = 1 | 2

interface Player {
  userId: number
  joined: Date
  /** 0 until there's a result. */
  best: number
  bestTime?: string
  /** What the place has won. */
  reward: number
  /** 0 without a result. */
  rank: number
}

export interface Match {
  id: number
  /** Whoever began it. */
  userId: number
  type: MatchType
  maxPlayers: number
  bet: number
  created: Date
  /** None until somebody has looked at it, for the one that ends while they wait. */
  ends?: Date
  isOver: boolean
  players: Player[]
}

export const settings = {
  smallestBet: 10,
  largestBet: 100,
  betStep: 10,
  players: 6,
  initiatorBonus: 10,
  playerBonus: 5,
  durations: [
    { value: '2', title: '小时', unit: 'hour', length: 2 * HOUR },
    { value: '1', title: '天', unit: 'day', length: 24 * HOUR },
    { value: '3', title: '天', unit: 'day', length: 72 * HOUR },
  ],
}

export const titleOf = (type: MatchType) => (type === 1 ? '大肺王挑战赛' : '呼吸肌挑战赛')

const kept = new WeakMap<State, Match[]>()

/** The newest first. Those whose time is up have ended. */
export function matchesOf(state: State): Match[] {
  const matches = kept.get(state) ?? sampleMatches(state)
  kept.set(state, matches)
  for (const match of matches)
    if (!match.isOver && match.ends && Date.now() >= match.ends.getTime()) end(state, match)
  return matches
}

export const secondsLeft = ({ ends, isOver }: Match) =>
  isOver ? 0 : Math.ceil(((ends?.getTime() ?? Date.now() + 2 * MINUTE) - Date.now()) / 1000)

export const playerOf = (match: Match, userId: number) =>
  match.players.find((player) => player.userId === userId)

/** From now on the time runs for the match that ends while somebody waits. */
export function lookAt(state: State, match: Match) {
  if (match.ends) return
  match.ends = new Date(Date.now() + 2 * MINUTE)
  setTimeout(() => matchesOf(state), 2 * MINUTE).unref()
}

/** Those with a result first, the best of them at the top; of equals whoever joined first. */
export function ranking(state: State, match: Match): Player[] {
  if (!match.isOver) for (const player of match.players) takeOverTests(state, match, player)
  return match.players.toSorted((a, b) => b.best - a.best)
}

/** What users have measured since they joined counts by itself, as long as its grade is good enough. */
function takeOverTests(state: State, { type, ends }: Match, player: Player) {
  const persons = state.persons.filter(({ user_id }) => user_id === player.userId)
  const isInTime = ({ time }: BreathReport) =>
    time >= localTime(player.joined) && (!ends || time <= localTime(ends))
  for (const test of persons.flatMap((person) => testsOf(reportsOf(state, person)))) {
    const { exhaled, inhaled } = halves(test)
    const grade = exhaled && expiratoryGradeText(figure(exhaled, 'QC_result'), exhaled.model)
    const counted = type === 1 ? exhaled : inhaled
    if (!grade || grade > 'C' || !counted || !isInTime(counted)) continue
    const best = type === 1 ? Math.round(1000 * figure(counted, 'PkVol')) : tenths(figure(counted, 'PkSIn'))
    if (best > player.best) Object.assign(player, { best, bestTime: counted.time })
  }
}

const tenths = (value: number) => Math.round(10 * value) / 10

const newPlayer = (userId: number): Player => ({ userId, joined: new Date(), best: 0, reward: 0, rank: 0 })

/** Answers false where the user hasn't enough beans. */
export function join(state: State, match: Match, user: User): boolean {
  if (!changeBeans(user, -match.bet, '参加呼吸赛事')) return false
  match.players.push(newPlayer(user.id))
  const { othersJoin, otherTakesTest } = deeds(state, match)
  for (const seconds of [3, 7, 12]) soon(state, seconds, () => freeRival(match) !== undefined, othersJoin())
  for (const seconds of [5, 9, 15]) soon(state, seconds, () => !match.isOver, otherTakesTest())
  return true
}

/** Answers none where the user hasn't enough beans. */
export function begin(state: State, user: User, wanted: Pick<Match, 'type' | 'bet' | 'ends'>) {
  const match = newMatch({ id: state.nextId(), userId: user.id, ...wanted })
  if (!join(state, match, user)) return undefined
  matchesOf(state).unshift(match)
  offerActs(state, match)
  return match
}

const newMatch = (match: Pick<Match, 'id' | 'userId' | 'type' | 'bet' | 'ends'>): Match => ({
  maxPlayers: settings.players,
  created: new Date(),
  isOver: false,
  players: [],
  ...match,
})

/** Lets the consulting room play the others, and the time. */
function offerActs(state: State, match: Match) {
  const { othersJoin, otherTakesTest, endNow } = deeds(state, match)
  state.cases.unshift({
    id: `match-${match.id}`,
    title: `赛事 ${match.id} ${titleOf(match.type)}`,
    acts: (): Record<string, () => Deed> => {
      if (match.isOver) return {}
      return { ...(freeRival(match) && { 加入: othersJoin }), 检测: otherTakesTest, 结束: endNow }
    },
  })
}

const rivals = [704, 701, 703, 705, 702, 706]

const freeRival = (match: Match) =>
  match.isOver || match.players.length >= match.maxPlayers
    ? undefined
    : rivals.find((id) => !playerOf(match, id))

/** What the others can do about a match. Users are told when it ends. */
function deeds(state: State, match: Match) {
  const deed = (content: string, act: () => void) => (): Deed => ({
    user: state.users[0]!,
    title: titleOf(match.type),
    content,
    do: act,
  })
  return {
    othersJoin: deed('有新的选手参加', () => match.players.push(newPlayer(freeRival(match)!))),
    otherTakesTest: deed('有选手完成了呼吸测试', () => {
      const player = match.players.find(({ userId, best }) => best === 0 && rivals.includes(userId))
      if (player) measure(state, match, player)
    }),
    endNow: deed('比赛已结束', () => end(state, match)),
  }
}

function measure(state: State, { type }: Match, player: Player) {
  const figures = gamesOf(state).players.get(player.userId)!
  Object.assign(player, { best: type === 1 ? figures.FVC : figures.MIP, bestTime: localTime(new Date()) })
}

/** How the pot is shared by three, in percent. */
const shares = [50, 30, 20]

/** The users among the players hear how it went. */
function end(state: State, match: Match) {
  settle(state, match)
  for (const { userId, rank, reward } of match.players) {
    const user = userBy(state, userId)
    if (!user) continue
    const place = `您获得第${rank}名${reward ? `，赢得${reward}呼吸豆` : ''}。`
    sendMessage(state, user, {
      title: `${titleOf(match.type)}已结束`,
      content: rank ? place : '您没有测试成绩，欢迎再来挑战。',
      about: [2, 37, { pk_id: match.id }],
    })
  }
}

/** What ended before anybody looked was paid long ago. */
function settle(state: State, match: Match, wasPaid = false) {
  const { players, bet } = match
  const ranked = ranking(state, match).filter(({ best }) => best > 0)
  match.isOver = true
  const pay = (player: Player, beans: number, title: string) => {
    const user = userBy(state, player.userId)
    if (user && !wasPaid) changeBeans(user, beans, title)
  }
  if (ranked.length === 0) {
    for (const player of players) pay(player, bet, '呼吸赛事退还')
    return
  }
  const pot = players.length * bet
  const winners = ranked.slice(0, players.length > 3 ? 3 : 1)
  const others = winners.slice(1).map((_, at) => Math.floor((pot * shares[at + 1]!) / 100))
  const first = pot - others.reduce((sum, share) => sum + share, 0)
  ranked.forEach((player, at) => {
    player.rank = at + 1
    player.reward = [first, ...others][at] ?? 0
    const bonus = player.userId === match.userId ? settings.initiatorBonus : settings.playerBonus
    pay(player, player.reward + bonus, '呼吸赛事奖励')
  })
}

/** Some that run, one of them full and one ending soon, and one that's over. */
function sampleMatches(state: State): Match[] {
  const hence = (hours: number) => new Date(Date.now() + hours * HOUR)
  const add = (userIds: readonly number[], match: Parameters<typeof newMatch>[0]) => {
    const sample = newMatch(match)
    sample.players = userIds.map(newPlayer)
    // Not everybody has taken a test yet.
    for (const player of sample.players.filter(({ userId }, at) => at % 3 < 2 && rivals.includes(userId)))
      measure(state, sample, player)
    offerActs(state, sample)
    return sample
  }
  const user = state.users[0]!.id
  const ended = hence(-3)
  const over = add([702, user, 703, 705, 706], { id: 4, userId: 702, type: 1, bet: 30, ends: ended })
  Object.assign(playerOf(over, user)!, { best: 3480, bestTime: localTime(ended) })
  settle(state, over, true)
  return [
    add([701, 703, 705], { id: 1, userId: 701, type: 1, bet: 20, ends: hence(26) }),
    add([704, 705], { id: 2, userId: 704, type: 2, bet: 20 }),
    add([701, 702, 703, 704, 705, 706], { id: 3, userId: 706, type: 1, bet: 50, ends: hence(20) }),
    over,
  ]
}

/** Everybody's greatest wins. */
export const winsOf = (state: State) =>
  matchesOf(state)
    .flatMap(({ players }) => players)
    .filter(({ reward, userId }) => reward > 0 && memberBy(state, userId))
    .sort((a, b) => b.reward - a.reward)
