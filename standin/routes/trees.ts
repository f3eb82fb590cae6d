import { isTraining, TrainModel } from '../../src/measure/breath'
import { localDate } from '../../src/platform/dates'
import type { Api } from '../api'
import { beanChangesOf, changeBeans } from '../beans'
import { wholeNumber } from '../fields'
import { ok, paged } from '../reply'
import { reportsOf } from '../reports'

const BEANS = 5
/** Once a day, for trying the tree with the microphone. */
const TRIAL = '麦克风体验'
const TRIAL_BEANS = 2
/** Everybody still waters their first tree. */
const FIRST_TREE = 1

/** The beans that trainings have earned for each tree of the breathing game. */
export function treeRoutes(api: Api): void {
  api.get('game/swordsman/treesocrelist', ({ data }) => {
    // The game record of a person has the person's own id.
    const person = api.state.persons.find(({ id }) => id === wholeNumber(data.game_record_id))
    const trainings = reportsOf(api.state, person).filter(({ model }) => isTraining(model))
    const rows = trainings.map(({ id, model, time }) => ({
      id,
      game_record_id: data.game_record_id,
      type: model === TrainModel.inhaleTraining ? 1 : 2,
      raw_record_id: id,
      create_time: time,
      jifen: BEANS,
    }))
    return paged(wholeNumber(data.tree_id) === FIRST_TREE ? rows : [], data)
  })

  api.post('breath/mike/addintrgral', ({ user }) => {
    const isPaid = beanChangesOf(api.state, user).some(
      ({ title, time }) => title === TRIAL && time >= localDate(),
    )
    const jifen = isPaid ? 0 : TRIAL_BEANS
    changeBeans(api.state, user, jifen, TRIAL)
    return ok({ jifen })
  })
}
