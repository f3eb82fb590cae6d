import { expect, test } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { toasts } from '../../ui/overlays/toast'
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
