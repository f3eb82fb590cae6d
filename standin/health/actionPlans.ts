import { userBy } from '../accounts'
import type { Fields } from '../fields'
import { sendMessage } from '../messages'
import type { Person, State } from '../state'

/** What a doctor has a patient with asthma take while all is well, when it gets worse, and in an attack. */
interface ActionPlan {
  id: number
  drup_plan: Record<'controller_medications' | 'foreboding_medications' | 'acute_medications', Fields[]>
}

interface Care {
  plan?: ActionPlan
  /** Whether the patient has had the plan on the screen. */
  isSeen: boolean
}

const cares = new WeakMap<Person, Care>()

function careOf(person: Person): Care {
  const care = cares.get(person) ?? { plan: person.asthma ? writePlan(1) : undefined, isSeen: true }
  cares.set(person, care)
  return care
}

export const actionPlanOf = (person: Person) => careOf(person).plan

/** The id of a plan that the patient doesn't know yet; 0 where there's none. */
export function newActionPlanId(person: Person): number {
  const { plan, isSeen } = careOf(person)
  return plan && !isSeen ? plan.id : 0
}

export function noteSeen(person: Person): void {
  careOf(person).isSeen = true
}

/** The doctor writes another plan, or takes the one there is away. */
export function changeActionPlans(state: State, isTakenAway: boolean): void {
  for (const person of state.persons.filter(({ asthma }) => asthma)) {
    cares.set(person, { plan: isTakenAway ? undefined : writePlan(state.nextId()), isSeen: false })
    sendMessage(state, userBy(state, person.user_id)!, {
      title: '哮喘行动计划',
      content: `医生${isTakenAway ? '停用' : '更新'}了${person.name}的行动计划。`,
      about: [2, 31],
    })
  }
}

/** The first plan asks for one breath of the controller, each later one for two. */
function writePlan(id: number): ActionPlan {
  const [salbutamol, budesonide] = [
    {
      medication_id: 11,
      medication_name: '硫酸沙丁胺醇吸入气雾剂',
      specification: { data: 100, unit: 'μg' },
    },
    {
      medication_id: 12,
      medication_name: '布地奈德福莫特罗吸入粉雾剂',
      specification: { data: 160, unit: 'μg' },
    },
  ]
  const prednisone = {
    medication_id: 13,
    medication_name: '醋酸泼尼松片',
    specification: { data: 5, unit: 'mg' },
  }
  const asNeeded = { data: '按需', unit: '' }
  const days = (data: number) => ({ data, unit: '天' })
  const puffs = (data: number) => ({ data, unit: '吸' })
  return {
    id,
    drup_plan: {
      controller_medications: [
        {
          ...budesonide,
          dose: puffs(id === 1 ? 1 : 2),
          usage: { data: 2, unit: '次/天' },
          course_of_treatment: days(28),
        },
        {
          ...salbutamol,
          dose: puffs(2),
          usage: { data: 1, unit: '次' },
          course_of_treatment: days(28),
          exercise_medication: '1',
        },
      ],
      foreboding_medications: [
        { ...salbutamol, dose: puffs(2), usage: { data: 3, unit: '次/小时' }, course_of_treatment: days(1) },
        { ...budesonide, dose: puffs(1), usage: asNeeded, course_of_treatment: days(7) },
      ],
      acute_medications: [
        { ...salbutamol, dose: puffs(4), usage: { data: 3, unit: '次/小时' }, course_of_treatment: days(1) },
        {
          ...prednisone,
          dose: { data: 6, unit: '片' },
          usage: { data: 1, unit: '次/天' },
          course_of_treatment: days(5),
        },
      ],
    },
  }
}
