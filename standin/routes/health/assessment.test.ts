/*
 * Fetches the assessment page as HTML and compares its table cells with the newest test in the
 * report list. An unknown group key must give a page without figures, and so must a real key once
 * another user has signed in.
 */
import { expect, test } from 'vitest'
import { apiGet, apiPost, responseDataList } from '../../../src/api'
import { beginSession } from '../../../src/api/identity'
import { userPageAddress } from '../../../src/api/webAddress'
import { serveRequests } from '../../testing'

const standIn = serveRequests()

async function figuresOf(groupKey: string) {
  // The address is relative, so it needs the page's origin before fetch can take it.
  const address = userPageAddress('service/service/record', { group_key: groupKey })
  const page = await fetch(new URL(address, location.origin))
  // With the g flag, match answers null and not an empty list when no cell holds a bare whole
  // number, hence toBeNull below.
  return (await page.text()).match(/<td>\d+<\/td>/g)
}

test('the assessment shows the figures of its test, and only to whom it belongs', async () => {
  beginSession(await standIn.token())
  const [{ id: jzrid }] = responseDataList(await apiGet('veridaza/family/contact'))
  const [day] = responseDataList(await apiGet('breath/newreportlist', { jzrid, type: 1 }))
  const [newest] = day.data as { group_key: string; FVC: string }[]
  expect(await figuresOf(newest.group_key)).toContain(`<td>${newest.FVC}</td>`)
  expect(await figuresOf('unknown')).toBeNull()

  const username = '13733334444'
  await apiPost('appcommon/send/msg', { tel: username })
  await apiPost('user/phone-code-login', { username, code: await standIn.smsCode(username) })
  beginSession(await standIn.token(username))
  expect(await figuresOf(newest.group_key)).toBeNull()
})
