import { type RecordOf, record, textForm, toNumber } from '../../api/read'
import { decimalText } from '../../ui/texts/decimalText'

/** What a patient asks a doctor, and how. */
export interface QuestionForm {
  tribeId: number
  /** The doctor's user id. */
  doctorId: string
  title: string
  text: string
  age: string
  /** 1 a man, 2 a woman. */
  sex: number
  /** Who may read the answer: 1 the asker alone, 2 everybody. */
  visible: number
  anonymous: boolean
  /** In yuan; 0 for none. */
  reward: number
  /** Paths of the uploaded pictures. */
  images: readonly string[]
}

/** What's still missing, as the user is told. */
export function questionProblem({ age, title, text }: QuestionForm): string | undefined {
  if (!age) return '请输入年龄'
  if (!/^-?\d+/.test(age)) return '年龄必须是整数'
  if (!title) return '请输入标题'
  return text ? undefined : '请输入内容'
}

export const questionBody = (form: QuestionForm) => ({
  tribe_id: form.tribeId,
  doctor_id: form.doctorId,
  title: form.title,
  introtext: form.text,
  age: form.age,
  sex: form.sex,
  visible: form.visible,
  anonymous: form.anonymous,
  reward: form.reward,
  ...(form.images.length > 0 && { img: form.images.join() }),
})

const NO_REWARD = '不悬赏'

/** The reward that was chosen. */
export const rewardText = (reward: number) => (reward === 0 ? NO_REWARD : `${decimalText(reward)}元`)

export interface RewardChoice {
  reward: number
  label: string
}

export const RewardOption = record({ value: textForm.required() })

/** The rewards that the back end offers. Those that hold several amounts aren't meant for questions. */
export function rewardChoices(options: readonly RecordOf<typeof RewardOption>[]): RewardChoice[] {
  const values = options.map(({ value }) => value).filter((value) => !value.includes(','))
  return values.map((value) => {
    const reward = toNumber(value) || 0
    return { reward, label: reward === 0 ? NO_REWARD : `${value}元` }
  })
}
