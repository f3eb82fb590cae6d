/*
 * Runs the message centre through the app's own API functions, in two tests. Each uses
 * beginSession to choose whose account the next requests act for. The like test moves between two
 * accounts, while the talk test stays with one and lets the adviser's side write through standIn.
 */
import { expect, test } from 'vitest'
import { apiDelete, apiGet, apiPost, responseDataList } from '../../src/api'
import { beginSession } from '../../src/api/identity'
import type { Fields } from '../fields'
import { serveRequests } from '../testing'

const standIn = serveRequests()
const stranger = '13733334444'

const rows = async (path: string, data: Fields) =>
  responseDataList(await apiGet(path, { page: 1, ...data })) as Fields[]
const newest = async (one_type: number) => (await rows('appcommon/messagelist', { one_type }))[0]
const likes = async () => ((await apiGet('appcommon/msg/statistical')).data as Fields).praise

test('an author hears of a like, and it counts until they look', async () => {
  await apiPost('appcommon/send/msg', { tel: stranger })
  // The code can be read only after send/msg has asked for one, so the order of these two calls
  // matters.
  await apiPost('user/phone-code-login', { username: stranger, code: await standIn.smsCode(stranger) })
  beginSession(await standIn.token())
  expect(await likes()).toBe(0)
  const [liked] = await rows('social/content/be-praised-list', {})
  beginSession(await standIn.token(stranger))
  await apiPost('social/content/praise', { pid: liked!.cont_id })

  // Counts belong to whoever is signed in, so the session must return to the author before they
  // are read.
  beginSession(await standIn.token())
  expect(await newest(4)).toMatchObject({ title: stranger, is_read: 0 })
  expect(await likes()).toBe(1)
  await apiDelete('appcommon/msg/statistical', { type: 3 })
  expect(await likes()).toBe(0)
})

test('a talk has one message, with what was said last, until it is read', async () => {
  await standIn.control('PUT', 'room/alone', { actAlone: false })
  beginSession(await standIn.token())
  const earlier = await newest(2)
  await standIn.otherSide('健康指导', '回复', '今天练了吗？')
  await standIn.otherSide('健康指导', '回复', '记得漱口。')
  const [message, next] = await rows('appcommon/messagelist', { one_type: 2 })
  expect(message).toMatchObject({ content: '记得漱口。', is_read: 0 })
  // The old first row now stands second, which proves that two replies made one message and not
  // two.
  expect(next).toEqual(earlier)
  const { session_type, doctor_id } = JSON.parse(String(message!.desc))
  await apiGet('csa/csaapp/messagelist', { session_type, to_id: doctor_id })
  expect(await newest(2)).toMatchObject({ content: '记得漱口。', is_read: 1 })
})
