/*
 * Serves the money trees: which are open, which one is shaken, and what each group of breaths has
 * earned. Every person has a garden in memory, while the open trees follow from the trainings of
 * today. For a group, treetrain sets the count to zero, each addjifen adds to it and pays the
 * user, and record files the total. Routes that name a game record first make sure that its person
 * belongs to the user.
 */
import { isTraining, TrainModel } from '../../../src/measure/breath'
import { localDate, localTime } from '../../../src/platform/dates'
import type { Api } from '../../api'
import { beanChangesOf, changeBeans } from '../../beans'
import { type Fields, wholeNumber } from '../../fields'
import { TREE_BEANS } from '../../games/players'
import { reportsOf } from '../../health/reports'
import { fail, ok, paged } from '../../reply'
import type { Person, User } from '../../state'
import { fightingValueOf } from './games'

/** What every training of earlier days has earned. */
const EARLIER_BEANS = 5

/** Once a day, for trying the tree with the microphone. */
const TRIAL = '麦克风体验'
const TRIAL_BEANS = 2

/** Each takes so much "功力" to open. */
const trees = [
  { level: 1, title: '小树苗', min_fighting_value: 0, difficulty_level: 1, target_load: 10 },
  { level: 2, title: '常绿树', min_fighting_value: 384, difficulty_level: 2, target_load: 15 },
  { level: 3, title: '旺财树', min_fighting_value: 420, difficulty_level: 3, target_load: 20 },
  { level: 4, title: '摇钱树', min_fighting_value: 480, difficulty_level: 8, target_load: 25 },
] as const

interface Garden {
  /** The tree that is shaken, and the highest one that the person knows to be open. */
  level: number
  /**
   * Brought up to date by jointree alone, which compares it with the trees open now to report a
   * new one.
   */
  known: number
  /** What the group under way has earned. */
  beans: number
  /**
   * Newest first, as each finished group is put at the front.
   */
  groups: Fields[]
}

/** The money trees of each person, and the beans that they shake from them. */
export function treeRoutes(api: Api): void {
  const { state } = api
  const gardens = new Map<number, Garden>()

  // The game record of a person has the person's own id.
  const playerOf = (user: User, id: unknown) =>
    state.persons.find((person) => person.id === wholeNumber(id) && person.user_id === user.id)
  // Makes the garden at the first request. Callers get the stored object itself, so what they set
  // on it lasts.
  function gardenOf({ id }: Person): Garden {
    const garden = gardens.get(id) ?? { level: 1, known: 1, beans: 0, groups: [] }
    gardens.set(id, garden)
    return garden
  }
  // The count is also the highest open level, because the trees stand in rising order of value.
  // Two trainings today reach 384 and open 2 trees, five reach 420 and open 3.
  const openTrees = ({ id }: Person) =>
    trees.filter(({ min_fighting_value }) => min_fighting_value <= fightingValueOf(state, id)).length
  const nobody = () => fail('未找到游戏数据')

  api.get('game/swordsman/jointree', ({ data, user }) => {
    const person = playerOf(user, data.game_record_id)
    if (!person) return nobody()
    const garden = gardenOf(person)
    const open = openTrees(person)
    // Must be compared before the known level is overwritten, or no upgrade would ever show. The
    // known level also falls with the value, so a tree reached again on another day can be
    // reported again.
    const tree_upgrade = open > garden.known ? 1 : 0
    garden.known = open
    // Levels count from 1 and the list from 0, so trees[open] is the next tree still closed: with
    // 2 open it is the third, at 420. Once all four are open, the last one's 480 is kept.
    const profile = {
      id: person.id,
      game_record_id: person.id,
      tree_upgrade,
      cfg_tree_id: garden.level,
      tree_last_level: open,
      fighting_value: fightingValueOf(state, person.id),
      min_fighting_value: (trees[open] ?? trees.at(-1)!).min_fighting_value,
    }
    return ok({ tree: { id: garden.level, ...trees[garden.level - 1], breathe_count: 3, profile } })
  })

  api.post('game/swordsman/changetree', ({ data, user }) => {
    const person = playerOf(user, data.game_record_id)
    const level = wholeNumber(data.tree_id)
    if (!person) return nobody()
    // Level 0 and below are refused as well, since the level is used as level - 1 to find the
    // tree.
    if (level < 1 || level > openTrees(person)) return fail('您还未开启这棵树')
    gardenOf(person).level = level
    return ok()
  })

  api.post('game/swordsman/treetrain', ({ data, user }) => {
    const person = playerOf(user, data.game_record_id)
    if (!person) return nobody()
    // Drops the count of a group that was begun but not recorded. Beans already paid for it are
    // not taken back.
    gardenOf(person).beans = 0
    return ok()
  })

  // A deep and strong breath shakes more from the tree.
  api.post('game/swordsman/addjifen', ({ data, user }) => {
    const person = playerOf(user, data.game_record_id)
    if (!person) return nobody()
    // An FVC of 3.9 with an MIP of 82 gives 9.37, rounded to 9, and so 11 beans. With 4.5 and 90
    // it would be 13, which the limit cuts to 12.
    const jifen = Math.min(12, 2 + Math.round(Number(data.FVC) + Number(data.MIP) / 15))
    // This is a tally for the record. The user is paid right below, breath by breath, so recording
    // the group must not pay again.
    gardenOf(person).beans += jifen
    changeBeans(user, jifen, TREE_BEANS)
    return ok({ jifen })
  })

  api.post('game/swordsman/record', ({ data, user }) => {
    const person = playerOf(user, data.game_record_id)
    if (!person) return nobody()
    const garden = gardenOf(person)
    const raw_record_id = wholeNumber(data.raw_record_id)
    garden.groups.unshift({
      id: raw_record_id,
      game_record_id: person.id,
      tree: wholeNumber(data.data_id),
      type: wholeNumber(data.skill_type),
      raw_record_id,
      create_time: localTime(new Date()),
      jifen: garden.beans,
    })
    // Comes after the total has gone into the group, so the next group starts at nothing.
    garden.beans = 0
    return ok()
  })

  api.get('game/swordsman/treesocrelist', ({ data, user }) => {
    const person = playerOf(user, data.game_record_id)
    if (!person) return nobody()
    const tree = wholeNumber(data.tree_id)
    const groups = gardenOf(person).groups.filter((group) => group.tree === tree)
    // The earlier groups carry no tree of their own and would not pass the filter, so they are
    // added afterwards, and to the first tree only. They follow the groups recorded here, which
    // keeps the later ones in front.
    return paged(tree === 1 ? [...groups, ...earlierGroups(person)] : groups, data)
  })

  api.post('breath/mike/addintrgral', ({ user }) => {
    // A paid trial is recognised by its title among today's changes, so it must be booked under
    // the very text that is looked for.
    const isPaid = beanChangesOf(user).some(({ title, time }) => title === TRIAL && time >= localDate())
    const jifen = isPaid ? 0 : TRIAL_BEANS
    changeBeans(user, jifen, TRIAL)
    return ok({ jifen })
  })

  /** Before today everybody has watered their first tree. */
  function earlierGroups(person: Person): Fields[] {
    // Trainings of today are left out; they show once they have been recorded as a group.
    return reportsOf(state, person)
      .filter(({ model, time }) => isTraining(model) && time < localDate())
      .map(({ id, model, time }) => ({
        id,
        game_record_id: person.id,
        type: model === TrainModel.inhaleTraining ? 1 : 2,
        raw_record_id: id,
        create_time: time,
        jifen: EARLIER_BEANS,
      }))
  }
}
