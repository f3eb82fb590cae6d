import { beforeEach, expect, test } from 'vitest'
import { createStandIn } from './app'
import type { Fields } from './fields'
import type { Reply } from './reply'
import { sampleLogin } from './sampleAccount'
import { defaultKeyText, seal, unseal } from './wire'

let standIn: ReturnType<typeof createStandIn>
let token: string

beforeEach(() => {
  standIn = createStandIn({ print: () => {} })
  token = ''
})

/** Sends a request as the app does and takes over a renewed token. */
async function call(method: string, path: string, data: Fields = {}): Promise<Reply> {
  // A GET can't carry a body, so its encrypted data travels in the query; the server looks in both
  // places.
  const sealed = seal(data, defaultKeyText)
  const query = method === 'GET' ? `?${new URLSearchParams({ ...sealed })}` : ''
  const response = await standIn.request(`/api/${path}${query}`, {
    method,
    headers: { authorization: token },
    body: method === 'GET' ? undefined : JSON.stringify(sealed),
  })
  // Most replies carry no token, and then the present one must stay.
  token = response.headers.get('authorization') ?? token
  return unseal(await response.json(), defaultKeyText) as Reply
}

async function control(method: string, path: string, body?: Fields) {
  const response = await standIn.request(`/standin/${path}`, { method, body: body && JSON.stringify(body) })
  return response.json()
}

/**
 * A login hands out its token in the reply's data, not in the header that `call` watches, so it is
 * taken over here.
 */
async function logIn({ phone, password } = sampleLogin) {
  const reply = await call('POST', 'user/login', { username: phone, password })
  token = (reply.data as Fields).token as string
}

const smsCode = async (phone: string) => (await control('GET', `sms/${phone}`)).code

test('a new phone registers by SMS code and logs in with its password', async () => {
  const phone = '13911112222'
  expect(await call('POST', 'appcommon/sendsms', { tel: phone })).toMatchObject({ code: 414 })

  // The check is a web page and goes out unencrypted, so `call` couldn't read it. Its text holds
  // the token that the second request for an SMS needs.
  const check = await (await standIn.request('/api/appcommon/sms/person-machine')).text()
  const slide_code_token = /success\?token=([\w-]+)/.exec(check)?.[1]
  expect(await call('POST', 'appcommon/sendsms', { tel: phone, slide_code_token })).toMatchObject({ code: 1 })

  const form = { username: phone, password1: 'Atem2025', password2: 'Atem2025' }
  // The wrong code comes first, to show that a failed try doesn't keep the same form from
  // registering afterwards.
  expect(await call('POST', 'user/register', { ...form, code: '0' })).toMatchObject({ message: '验证码错误' })
  expect(await call('POST', 'user/register', { ...form, code: await smsCode(phone) })).toMatchObject({
    code: 1,
  })

  await logIn({ phone, password: 'Atem2025' })
  expect((await call('GET', 'user/getuserinfo')).data).toMatchObject({ username: phone, nickname: null })
})

test.each([
  ['an unknown phone', { username: '13000000000', password: sampleLogin.password }, '账号不存在，请先注册'],
  ['a wrong password', { username: sampleLogin.phone, password: 'ombrix123' }, '账号或密码错误'],
])('refuses %s', async (_, data, message) => {
  expect(await call('POST', 'user/login', data)).toMatchObject({ code: 0, message })
})

test('a code login without an account makes one, without a password that could be guessed', async () => {
  const phone = '13733334444'
  await call('POST', 'appcommon/send/msg', { tel: phone })
  const login = { username: phone, code: await smsCode(phone) }
  expect(await call('POST', 'user/phone-code-login', login)).toMatchObject({ code: 2 })
  // The same code again: the first login has used it up.
  expect(await call('POST', 'user/phone-code-login', login)).toMatchObject({ message: '验证码错误' })
  expect(await call('POST', 'user/login', { username: phone, password: '' })).toMatchObject({ code: 0 })
})

test('logging out ends the session under its renewed token and under the old one', async () => {
  await logIn()
  const first = token
  // The login itself came without a session and isn't counted, so the 25th of these requests
  // brings the new token. The limit of 50 ends the loop if none comes.
  for (let tries = 0; tries < 50 && token === first; tries++) await call('GET', 'user/getuserinfo')
  const renewed = token
  expect(renewed).not.toBe(first)

  // Renewing adds a second token for the same session and leaves the first one valid. Logging out
  // with the old one must therefore end both.
  token = first
  expect(await call('GET', 'user/getuserinfo')).toMatchObject({ code: 1 })
  await call('GET', 'user/loginout')
  // The loop assigns the shared token itself, so each `call` sends the next of the two.
  for (token of [first, renewed]) expect(await call('GET', 'user/getuserinfo')).toMatchObject({ code: 401 })
})

test('the list of persons comes bare or by pages, as the request asks', async () => {
  await logIn()
  expect((await call('GET', 'veridaza/family/contact', { user_id: 1 })).data).toHaveLength(2)
  const paged = await call('GET', 'veridaza/family/contact', { page: 1, pagecount: 20, pag: 1, name: '玉兰' })
  expect(paged.data).toMatchObject({ total: 1, data: [{ name: '陈玉兰' }] })
})

test('troubles hit the paths and the number of requests they were switched on for', async () => {
  // Good for one request below "user/": the banner list passes without using it up, the first
  // login gets 410, the second goes through.
  await control('POST', 'faults', { kind: 'answer', code: 410, message: '已下架', path: 'user/', times: 1 })
  const login = { username: sampleLogin.phone, password: sampleLogin.password }
  expect(await call('GET', 'appcommon/banner-list')).toMatchObject({ code: 1 })
  expect(await call('POST', 'user/login', login)).toMatchObject({ code: 410, message: '已下架' })
  expect(await call('POST', 'user/login', login)).toMatchObject({ code: 1 })

  // Requests are noted before a trouble strikes, so the refused login is listed as well, with its
  // password masked.
  const seen = { method: 'POST', path: 'user/login', data: { username: sampleLogin.phone, password: '***' } }
  expect(await control('GET', 'requests?path=user/')).toEqual([seen, seen])
})

test('an uploaded picture is served by the picture host, and runs no scripts there', async () => {
  await logIn()
  const form = new FormData()
  form.append('file', new File(['picture'], 'me.jpg', { type: 'image/jpg' }))
  // Sent directly, because a file goes as multipart form data, which the server reads unencrypted.
  // The content type is left to `request`, which must add the form's boundary.
  const upload = await standIn.request('/api/appcommon/uploadimg', {
    method: 'POST',
    headers: { authorization: token },
    body: form,
  })
  const { data: path } = unseal(await upload.json(), defaultKeyText) as Reply
  const served = await standIn.request(`/img/${path}`)
  expect(await served.text()).toBe('picture')
  // With a bare "sandbox" a browser runs no scripts in a file opened from this host, whatever was
  // uploaded as a picture.
  expect(served.headers.get('content-security-policy')).toBe('sandbox')
})
