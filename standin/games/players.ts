/*
 * Works out who stands where on the boards of the breath games. Six made-up rivals have figures
 * that are kept per state and changed in place, while those of users are computed afresh from
 * their reports, flights and beans. `placesOn` merges both and ranks them by one figure, and
 * `placeRecord` turns a place into a row.
 */
import { TrainModel } from '../../src/measure/breath'
import { localDate } from '../../src/platform/dates'
import { beanChangesOf } from '../beans'
import { memberBy } from '../community/members'
import type { Fields } from '../fields'
import { figure, reportsOf } from '../health/reports'
import { EARLIER_VALUE, fightingValueOf } from '../routes/games/games'
import type { State, User } from '../state'

/** What somebody has reached in the breath games. */
interface Figures {
  /** Flown today at best. */
  distance: number
  /** Shaken from the tree. */
  treeBeans: number
  /** In millilitres. */
  FVC: number
  /** In cmH2O. */
  MIP: number
  beans: number
  fightingValue: number
  /** Since yesterday. */
  growth: number
}

interface Flight {
  userId: number
  metres: number
  /** Such as "2026-03-09". */
  date: string
}

interface Games {
  /** The others who play, by their user id. What they do changes their figures. */
  players: Map<number, Figures>
  flights: Flight[]
}

/**
 * Held weakly by state, so each state has rivals and flights of its own.
 */
const kept = new WeakMap<State, Games>()

/**
 * Hands out the kept object itself, not a copy: whoever changes a rival or adds a flight through
 * it changes the next ranking.
 */
export function gamesOf(state: State): Games {
  const games = kept.get(state) ?? { players: newPlayers(), flights: [] }
  kept.set(state, games)
  return games
}

/**
 * Each array is read by the position of the id, so 702 gets distance 388 and FVC 2740. Another id
 * needs a value in every array, because `!` would hide the gap.
 */
const newPlayers = () =>
  new Map(
    [701, 702, 703, 704, 705, 706].map((id, at): [number, Figures] => [
      id,
      {
        distance: [412, 388, 305, 260, 184, 97][at]!,
        treeBeans: [96, 240, 132, 58, 187, 20][at]!,
        FVC: [3120, 2740, 3560, 2980, 4010, 2250][at]!,
        MIP: [61.5, 74, 58.2, 88.6, 70, 49.3][at]!,
        beans: [820, 2410, 640, 1180, 3050, 90][at]!,
        fightingValue: [420, 515, 380, 610, 290, 150][at]!,
        growth: [24, 0, 36, 12, 48, 6][at]!,
      },
    ]),
  )

/**
 * Bean changes count as shaken from the tree only if they bear exactly this title.
 */
export const TREE_BEANS = '摇钱树'

/** The best of all persons of an account. */
export function figuresOf(state: State, user: User): Figures {
  const persons = state.persons.filter((person) => person.user_id === user.id)
  const reports = persons.flatMap((person) => reportsOf(state, person))
  // The leading 0 gives 0 instead of -Infinity where no report of that model exists.
  const best = (model: number, key: string) =>
    Math.max(0, ...reports.filter((report) => report.model === model).map((report) => figure(report, key)))
  const today = localDate()
  const flown = gamesOf(state).flights.filter(({ userId, date }) => userId === user.id && date === today)
  const shaken = beanChangesOf(user).filter(({ title }) => title === TREE_BEANS)
  const values = persons.map(({ id }) => fightingValueOf(state, id))
  return {
    distance: Math.max(0, ...flown.map(({ metres }) => metres)),
    treeBeans: shaken.reduce((sum, { amount }) => sum + amount, 0),
    FVC: Math.round(1000 * best(TrainModel.exhaleTest, 'PkVol')),
    MIP: Math.round(10 * best(TrainModel.inhaleTest, 'PkSIn')) / 10,
    beans: Number(user.profile.jifen ?? 0),
    fightingValue: Math.max(0, ...values),
    growth: Math.max(0, ...values.map((value) => value - EARLIER_VALUE)),
  }
}

/** What each board is about, by its type. */
const boardFigures: Record<number, keyof Figures> = {
  1: 'fightingValue',
  4: 'treeBeans',
  5: 'distance',
  6: 'FVC',
  7: 'MIP',
  8: 'beans',
  9: 'growth',
}

interface Placed {
  userId: number
  figures: Figures
  rank: number
}

/** Everybody who has a place on a board, the best first. */
export function placesOn(state: State, type: number): Placed[] {
  // Types without an entry are ranked by fighting value.
  const key = boardFigures[type] ?? 'fightingValue'
  const own = state.users.map((user): [number, Figures] => [user.id, figuresOf(state, user)])
  // Zeros drop out before ranks are given, so there are no gaps: 400 metres flown among the
  // initial rivals comes second, between 412 and 388. Equals get different ranks, rivals before
  // users, since the sort is stable.
  return [...gamesOf(state).players, ...own]
    .filter(([, figures]) => figures[key] > 0)
    .sort(([, a], [, b]) => b[key] - a[key])
    .map(([userId, figures], at) => ({ userId, figures, rank: at + 1 }))
}

/** A row of a board as the app reads it. */
export function placeRecord(state: State, type: number, { userId, figures, rank }: Placed): Fields {
  const member = memberBy(state, userId)
  const user = { id: userId, nickname: member?.nickname, avatar: member?.avatar || null }
  // The id joins user and board, such as 70105 for user 701 on board 5, and stays unique while
  // types are below 100.
  return {
    id: 100 * userId + type,
    type,
    rank,
    game_record_id: userId,
    update_time: `${localDate()} 00:00:00`,
    fighting_value: figures.fightingValue,
    increment_value: figures.growth,
    jifen: type === 4 ? figures.treeBeans : figures.beans,
    distance: figures.distance,
    FVC: figures.FVC,
    MIP: figures.MIP,
    user,
    gameRecrd: { id: userId, userId, user },
  }
}
