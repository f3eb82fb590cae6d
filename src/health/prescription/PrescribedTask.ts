import { asObject, type JsonObject, objectsIn } from '../../api'
import { any, Field, looseInteger, record, textForm, toInteger, toText } from '../../api/read'
import { hideByRadioChoice, taskParameterText } from './taskParameters'

const TaskSettings = record({
  remark: textForm.or(''),
  /** 1 automatic, 2 against a load. The back end says it in words as well. */
  trainType: new Field<number>((value) => {
    const words = ['自动', '手动'].indexOf(toText(value))
    return words < 0 ? toInteger(value) : words + 1
  }),
  difficult: looseInteger,
  pload: looseInteger,
  times: looseInteger,
  count: looseInteger.or(0),
  level: looseInteger.or(1),
  f: looseInteger.or(0),
})

const PlanConfig = record({
  id: looseInteger.or(0),
  key: textForm.or(''),
  name: textForm.or(''),
  config: any,
  video_url: any,
})

const ExerciseVideo = record({ name: textForm.or(''), url: textForm.or('') })

/** One of the things that the doctor wants done today. */
export type PrescribedTask = ReturnType<typeof readTask>

export function readTask(task: JsonObject) {
  const { id, key, name, config, video_url } = PlanConfig.fromJson(asObject(task.planConfig) ?? {})
  const settings = TaskSettings.fromJson(task)
  // An automatic training knows no load, and one against a load no difficulty.
  const unused = isBreathingTraining(key) && { 1: 'pload', 2: 'difficult' }[settings.trainType ?? 0]
  return {
    ...settings,
    planContentId: id,
    kind: key,
    name,
    videos: objectsIn(video_url).map(ExerciseVideo.fromJson),
    /** What is to be done, in the doctor's order. */
    parameters: Object.entries(hideByRadioChoice(readConfig(config), task))
      .filter(([field]) => field !== unused)
      .flatMap(([field, entry]) => {
        const parameter = asObject(entry)
        return (parameter && taskParameterText(parameter, task[field])) ?? []
      }),
  }
}

export const isBreathingTraining = (kind: string) => kind === 'model_3' || kind === 'model_4'

/** Some tasks come with it as a text. */
function readConfig(config: unknown): JsonObject {
  if (typeof config !== 'string') return asObject(config) ?? {}
  try {
    return asObject(JSON.parse(config)) ?? {}
  } catch {
    return {}
  }
}
