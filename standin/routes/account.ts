/*
 * Takes a user from an SMS code to a session and keeps the account's own data. A token from the
 * check page lets the app ask for a code, `sendCode` stores that code by phone, and `takeCode`
 * uses it up at login, registration, binding or password reset. Sessions start in `logIn` or, for
 * a bound phone, in the binding route itself. Handlers on `api` work on the `user` they are given,
 * while those on `api.open` find the account by phone or the session by token.
 */
import { randomInt, randomUUID } from 'node:crypto'
import { addUser, startSession, userByPhone, userRecord } from '../accounts'
import type { Api } from '../api'
import { type Fields, text } from '../fields'
import { personMachinePage } from '../media/webPages'
import { fail, ok, type Reply } from '../reply'
import type { User } from '../state'

const nicknames = ['深呼吸的云', '晨跑的松鼠', '慢慢来的风', '爱吹气球', '山间清风', '好好呼吸']
/**
 * One object answers many requests, so handlers must return it unchanged.
 */
const wrongCode = fail('验证码错误')

/** SMS codes, the person-machine check, login, registration, passwords and the user's own record. */
export function accountRoutes(api: Api): void {
  const { state } = api
  // Belongs to this call of `accountRoutes` and not to the state, unlike the SMS codes.
  const passedChecks = new Set<string>()

  function sendCode(phone: string): Reply {
    // The upper bound is excluded, so codes run from 100000 to 999999: six digits, with no leading
    // zero to lose. A second code for the same phone replaces the first.
    const code = String(randomInt(100_000, 1_000_000))
    state.smsCodes.set(phone, code)
    state.print(`SMS to ${phone}: 验证码 ${code}`)
    return ok(null, '验证码已发送')
  }

  /** A code is good once. */
  function takeCode(phone: string, code: string): boolean {
    // The order matters: `delete` runs only after a match, so a wrong code leaves the stored one
    // usable. With 123456 stored, 111111 gives false, 123456 gives true, and 123456 once more
    // gives false.
    return code !== '' && state.smsCodes.get(phone) === code && state.smsCodes.delete(phone)
  }

  const checkPassed = (data: Fields) => passedChecks.has(text(data.slide_code_token))
  const checkNeeded = fail('请先完成安全验证', 414)

  // A refused user gets no session, since the test comes first. `code` is spread in last to
  // replace the 1 that `ok` sets.
  function logIn(user: User, code = 1): Reply {
    if (user.cancelling) return fail('该账号正在注销，暂时无法登录', 409)
    return { ...ok({ ...userRecord(user), token: startSession(state, user) }, '登录成功'), code }
  }

  api.open.get('appcommon/sms/person-machine', () => {
    const token = randomUUID()
    // The token enters the set when the page is made; the page's button only hands it to the app,
    // and it comes back as `slide_code_token`.
    passedChecks.add(token)
    return personMachinePage(token)
  })

  // Serves known and unknown phones alike, as the login by code does, which opens an account for
  // an unknown one.
  api.open.post('appcommon/send/msg', ({ data }) => sendCode(text(data.tel)))

  api.open.post('appcommon/sendsms', ({ data }) => {
    if (!checkPassed(data)) return checkNeeded
    return userByPhone(state, text(data.tel)) ? fail('该手机号已注册，请直接登录') : sendCode(text(data.tel))
  })

  api.open.post('appcommon/user/exist/send', ({ data }) => {
    if (!checkPassed(data)) return checkNeeded
    return userByPhone(state, text(data.tel)) ? sendCode(text(data.tel)) : fail('该手机号未注册')
  })

  api.open.post('user/login', ({ data }) => {
    const user = userByPhone(state, text(data.username))
    if (!user) return fail('账号不存在，请先注册')
    // An account without a password can't log in here, even with an empty one sent; it needs a
    // code.
    return user.password && user.password === data.password ? logIn(user) : fail('账号或密码错误')
  })

  // Code 2 tells the app that this login made the account.
  api.open.post('user/phone-code-login', ({ data }) => {
    const phone = text(data.username)
    if (!takeCode(phone, text(data.code))) return wrongCode
    const known = userByPhone(state, phone)
    return known ? logIn(known) : logIn(addUser(state, phone, ''), 2)
  })

  api.open.post('user/register', ({ data }) => {
    const phone = text(data.username)
    if (userByPhone(state, phone)) return fail('该手机号已注册，请直接登录')
    if (data.password1 !== data.password2) return fail('两次输入密码不一致')
    // Taken last, so that a known phone or two differing passwords don't use up the code.
    if (!takeCode(phone, text(data.code))) return wrongCode
    addUser(state, phone, text(data.password1))
    return ok(null, '注册成功')
  })

  // The app takes the session of a bound phone from the reply's header.
  api.open.post('user/user-wechat/wechat-bind-phone', ({ data, renewToken }) => {
    const phone = text(data.username)
    if (!takeCode(phone, text(data.code))) return wrongCode
    const known = userByPhone(state, phone)
    const user = known ?? addUser(state, phone, '')
    // `logIn` isn't called here, as the token goes out by `renewToken`, so its refusal has to be
    // repeated.
    if (user.cancelling) return fail('该账号正在注销，暂时无法登录', 409)
    user.profile.unionid = text(data.unionid)
    renewToken(startSession(state, user))
    // `known` decides, because `user` is set in both cases.
    return { ...ok(null, '绑定成功'), code: known ? 1 : 2 }
  })

  api.open.post('user/zhpwd', ({ data }) => {
    const phone = text(data.username)
    const user = userByPhone(state, phone)
    if (!user) return fail('该手机号未注册')
    if (!takeCode(phone, text(data.code))) return wrongCode
    user.password = text(data.password1)
    return ok(null, '密码设置成功')
  })

  api.post('user/changepassword', ({ data, user }) => {
    if (user.password !== data.oldpassword) return fail('旧密码错误')
    if (data.password1 !== data.password2) return fail('两次输入密码不一致')
    user.password = text(data.password1)
    return ok(null, '密码修改成功')
  })

  api.open.get('user/loginout', ({ token }) => {
    const session = state.sessions.get(token)
    // Several tokens may lead to one session, so all that hold the same object go, not just the
    // one sent. An unknown token matches none and still gets a success.
    for (const [other, itsSession] of state.sessions) {
      if (itsSession === session) state.sessions.delete(other)
    }
    return ok()
  })

  api.get('user/getuserinfo', ({ user }) => ok(userRecord(user)))
  api.get('partner/prescribe/user-contact', () => ok())
  api.get('user/random/nickname', () => ok(nicknames[randomInt(nicknames.length)]))

  api.put('user/usersave', ({ data, user }) => {
    for (const key of ['nickname', 'avatar', 'introduce']) {
      // A key that wasn't sent keeps its old value, while an empty text overwrites it. Other keys
      // in the request are ignored.
      if (data[key] !== undefined) user.profile[key] = data[key]
    }
    return ok(null, '保存成功')
  })

  api.post('user/usera-auth/userauth', ({ data, user }) => {
    if (user.profile.renzheng === 1) return fail('该账号已实名认证，请勿重复提交')
    const name = text(data.name).trim()
    // Upper case comes before the test, so 17 digits with a small x pass and are stored with X.
    // Only the form is tested, not the check digit.
    const idNum = text(data.idNum).trim().toUpperCase()
    if (!/^\d{17}[\dX]$/.test(idNum)) return fail('身份证号码有误，请核对后重新提交')
    Object.assign(user.profile, { name, idNum, renzheng: 1 })
    return ok(null, '认证成功')
  })

  api.get('user/cancel/introduction', () => ok({ id: 31 }))
  api.post('user/cancel/apply', ({ user }) => {
    // From now on `logIn` and the phone binding refuse this user; the session in use isn't ended
    // here.
    user.cancelling = true
    return ok(null, '注销申请已提交')
  })
}
