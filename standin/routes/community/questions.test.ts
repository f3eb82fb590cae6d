/*
 * Checks who gets to read a doctor's answer, depending on the visibility the question was asked
 * with. Each case logs in as the asker, has the question answered and approved, and then collects
 * five replies, once as the asker and once as a stranger. The asker must find the answer in all
 * five, the stranger only when the question was public.
 */
import { beforeEach, expect, test } from 'vitest'
import { apiGet, apiPost, responseDataList } from '../../../src/api'
import { beginSession } from '../../../src/api/identity'
import type { Fields } from '../../fields'
import { sampleLogin } from '../../sampleAccount'
import { serveRequests } from '../../testing'

const standIn = serveRequests()
const stranger = '13733334444'
const answer = '先停药一周，再来复查。'

// The stranger has to log in by phone once before a token is asked for that number, and the code
// can only be read after it was sent.
beforeEach(async () => {
  await standIn.control('PUT', 'room/alone', { actAlone: false })
  await apiPost('appcommon/send/msg', { tel: stranger })
  await apiPost('user/phone-code-login', { username: stranger, code: await standIn.smsCode(stranger) })
})

/** The ids of a question that the doctor has answered. */
async function answeredQuestion(visible: number) {
  beginSession(await standIn.token())
  const title = '停药后咳嗽'
  const more = { age: '43', sex: 1, img: '', visible, anonymous: false, reward: 0 }
  await apiPost('tribe/question/add', { tribe_id: 301, doctor_id: '801', title, introtext: '', ...more })
  // The title tells the other side which question is meant, so the answer and the approval both
  // name it.
  await standIn.otherSide(title, '回答', answer)
  await standIn.otherSide(title, '通过')
  const [question] = responseDataList(await apiGet('tribe/question/select', { is_user: 1 })) as Fields[]
  return question!
}

/** Whatever can tell somebody of a question and its answer. */
async function whatReaches(phone: string, { id, content_id, user_id }: Fields) {
  beginSession(await standIn.token(phone))
  const replies = await Promise.all([
    apiGet('tribe/question/info', { id }),
    apiGet('tribe/question/select', { tribe_id: 301, is_user: 0, per_page: 100 }),
    apiGet('tribe/content/list', { tribe_id: 301, type: '1,2,3', per_page: 100 }),
    apiGet('social/content/wzmx', { id: content_id }),
    apiGet('social/content/getcontentlist', { uid: user_id, state: '1', type: '3' }),
  ])
  // Searching the whole reply as text finds the answer in whatever field it sits. A refusal may
  // have no data, and null keeps stringify from returning undefined.
  return replies.map(({ data }) => JSON.stringify(data ?? null).includes(answer))
}

test.each([
  ['meant for the asker alone reaches nobody else', 1, false],
  ['that is public reaches everybody', 2, true],
])('an answer %s', async (_, visible, isShared) => {
  const question = await answeredQuestion(visible)
  // The two calls must run one after the other, since each begins its own session and the requests
  // go out under the current one.
  expect(await whatReaches(sampleLogin.phone, question)).toEqual(Array(5).fill(true))
  expect(await whatReaches(stranger, question)).toEqual(Array(5).fill(isShared))
})
