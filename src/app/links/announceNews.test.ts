import { expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { GivenUp } from '../../platform/GivenUp'
import { writeStoredString } from '../../platform/stored'
import { beginUserSession, endSession } from '../../session/session'
import { hideToast, showToast, toasts } from '../../ui/overlays/toast'
import { announceNews } from './announceNews'

const standIn = serveRequests()

const homeShell = new AbortController()
const announce = () => announceNews(homeShell.signal)

test('a notice is for the user who was logged in when the app asked for it', async () => {
  await beginUserSession(await standIn.token())
  const asked = announce()
  endSession()
  await asked
  expect(toasts.current()).toBeUndefined()

  await beginUserSession(await standIn.token())
  await announce()
  expect(toasts.current()?.text).toContain('点击查看')
})

test('a notice waits until the user has read what they were just told', async () => {
  await beginUserSession(await standIn.token())
  writeStoredString('announcedMessage', '')
  showToast('网页地址无效')
  const announced = announce()
  await vi.waitFor(async () => expect(await standIn.requests('appcommon/messagelist')).not.toEqual([]))
  expect(toasts.current()?.text).toBe('网页地址无效')
  hideToast()
  await announced
  expect(toasts.current()?.text).toContain('点击查看')
})

test('an app that has ended announces nothing any more', async () => {
  await beginUserSession(await standIn.token())
  writeStoredString('announcedMessage', '')
  showToast('请关闭应用')
  const announced = announce()
  await vi.waitFor(async () => expect(await standIn.requests('appcommon/messagelist')).not.toEqual([]))
  homeShell.abort(new GivenUp())
  hideToast()
  await expect(announced).rejects.toThrow(GivenUp)
  expect(toasts.current()).toBeUndefined()
})
