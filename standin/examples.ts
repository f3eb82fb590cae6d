/*
 * Gathers from the state the ids, dates and records that sample links can point at. The lookups by
 * training model are functions, so they search the reports when called.
 */
import { TrainModel } from '../src/measure/breath'
import { dateOf } from '../src/platform/dates'
import { isAnswered, questionsOf } from './community/questions'
import { reportsOf } from './health/reports'
import type { State } from './state'

/** What there is for links and messages to name. Reports are those that the first person measured last. */
export function examplesOf(state: State) {
  const [person] = state.persons
  // Made once per call, so later changes to the person don't show in it; undefined when the state
  // has no person.
  const jzrInfo = JSON.stringify(person)
  const latest = (trainModel: number) => reportsOf(state, person).find(({ model }) => model === trainModel)
  const answered = questionsOf(state).filter(({ question }) => isAnswered(question) && !question.isPrivate)
  return {
    person: { user_id: person?.user_id, jzrid: person?.id },
    report: (train_model: number) => ({ breath_id: latest(train_model)?.id, train_model, jzrInfo }),
    reportsOfDay: (trainModel: number) => ({ date: dateOf(latest(trainModel)?.time ?? ''), jzrInfo }),
    assessment: { groupKey: latest(TrainModel.exhaleTest)?.body.group_key, jzrId: person?.id },
    questions: answered.map(({ question }) => ({ question_id: question.id })),
  }
}
