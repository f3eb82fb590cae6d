import { randomUUID } from 'node:crypto'
import { localTime } from '../src/platform/dates'
import { WELCOME_BEANS } from './beans'
import type { Fields } from './fields'
import type { Person, State, User } from './state'

/** How many persons one account may measure. */
export const personLimit = 5

/** Stores a new account. Like every fresh one it has no nickname and no picture, so the app asks for them. */
export function addUser(state: State, phone: string, password: string): User {
  const id = state.nextId()
  const user: User = { id, phone, password, cancelling: false, profile: newProfile(id, phone) }
  state.users.push(user)
  return user
}

export function userByPhone(state: State, phone: string): User | undefined {
  return state.users.find((user) => user.phone === phone)
}

export function userBy(state: State, id: number): User | undefined {
  return state.users.find((user) => user.id === id)
}

/** Starts a session and answers its token. */
export function startSession(state: State, user: User): string {
  const token = randomUUID()
  state.sessions.set(token, { user, requests: 0 })
  return token
}

/** The user's own record. The app's reader refuses a number sent as text and a text sent as number. */
export function userRecord(user: User): Fields {
  return { ...user.profile, isSetPassword: user.password ? 1 : 0 }
}

/** Adds somebody whose breath this account measures. */
export function addPerson(state: State, user: User, known: Partial<Person> = {}): Person {
  const add_date = localTime(new Date())
  const person = { ...emptyPerson, id: state.nextId(), user_id: user.id, add_date, ...known }
  state.persons.push(person)
  return person
}

function newProfile(id: number, phone: string): Fields {
  return {
    id,
    username: phone,
    name: phone,
    nickname: null,
    nickname_status: 1,
    nickname_shenhe_text: '',
    avatar: null,
    introduce: '',
    renzheng: 0,
    c_role: '1',
    role_sub: 1,
    record_num: personLimit,
    jifen: WELCOME_BEANS,
    qiandao: 0,
    cancel: 0,
    is_member: '',
    shop_status: 1,
    asthma_diary_agree: 0,
    game_bird_agree: 0,
    train_warn_switch: 1,
    luck_draw_remaining_times: 1,
    luck_draw_notice: 0,
    lucky_not_receive: 0,
    focus_count: 0,
    content_count: 0,
    question_count: 0,
    day: 0,
    ljday: 0,
    division_status: 2,
    service_status: 2,
    division_shop_switch: 2,
    register_code: `OM${id}`,
    registerDate: '2025-03-18 09:20:00',
    last_breath_train_time: '',
    doctor: null,
    agent: null,
  }
}

const emptyPerson = {
  name: '',
  card: '',
  card_type: 1,
  sex: 1,
  age: 0,
  birthday: '',
  height: 0,
  weight: 0,
  tel: '',
  default: 0,
  need_update: 0,
  certification: 1,
  certification_name: '',
  address: '',
  lxday: 0,
  ljday: 0,
  health_alarm: '',
  last_train_test_time: '',
  sprite_tips_bits: 0,
  delete_time: null,
  level: '',
  uuid: '',
  last_breath_train_time: '',
  test_count: 0,
  skill_count: 0,
  treaty_skill: 0,
  treaty_tree: 0,
  treaty_birds: 0,
  answer_data: '',
  b_account: '',
  emergency_contact: '',
  inProject: false,
  asthma: false,
}
