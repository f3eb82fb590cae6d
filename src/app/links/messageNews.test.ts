import { expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { writeStoredString } from '../../platform/stored'
import { hideToast, showToast, toasts } from '../../ui/overlays/toast'
import { beginUserSession, endSession } from '../session'
import { announceNews } from './messageNews'

const standIn = serveRequests()

test('a notice is for the user who was logged in when the app asked for it', async () => {
  await beginUserSession(await standIn.token())
  const asked = announceNews()
  endSession()
  await asked
  expect(toasts.current()).toBeUndefined()

  await beginUserSession(await standIn.token())
  await announceNews()
  expect(toasts.current()?.text).toContain('点击查看')
})

test('a notice waits until the user has read what they were just told', async () => {
  await beginUserSession(await standIn.token())
  writeStoredString('announcedMessage', '')
  showToast('网页地址无效')
  const announced = announceNews()
  await vi.waitFor(async () => expect(await standIn.requests('appcommon/messagelist')).not.toEqual([]))
  expect(toasts.current()?.text).toBe('网页地址无效')
  hideToast()
  await announced
  expect(toasts.current()?.text).toContain('点击查看')
})
