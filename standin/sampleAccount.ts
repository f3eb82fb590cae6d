import { addPerson, addUser } from './accounts'
import type { State } from './state'

/** An account that is ready to use, so that a developer can log in at once. */
export const sampleLogin = { phone: '13800000000', password: 'Ombrix123' }

export function addSampleAccount(state: State): void {
  const user = addUser(state, sampleLogin.phone, sampleLogin.password)
  Object.assign(user.profile, {
    name: '林晓峰',
    nickname: '晨跑的松鼠',
    avatar: 'images/headers/lin.png',
  })

  addPerson(state, user, {
    name: '林晓峰',
    sex: 1,
    age: 43,
    birthday: '1983-04-12',
    height: 172,
    weight: 68.5,
    tel: sampleLogin.phone,
    default: 1,
    asthma: true,
  })
  addPerson(state, user, {
    name: '陈玉兰',
    card: '000000195809230026',
    sex: 2,
    age: 68,
    birthday: '1958-09-23',
    height: 158,
    weight: 54,
    inProject: true,
    b_account: 'B20250318',
    certification: 0,
  })
}
