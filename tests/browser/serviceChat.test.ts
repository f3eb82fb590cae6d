import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { account, button, heading, openService, returnToApp, serveApp, speak } from './harness'

const app = serveApp()

const messages = (page: Page) => page.getByRole('list', { name: '消息' }).getByRole('listitem')

/** Customer service does it while the user looks at another app. */
async function answer(page: Page, act: string, text?: string) {
  await app.otherSide('平台咨询', act, text)
  await returnToApp(page)
}

test('customer service is asked by text, voice and picture, told to forget an application, and rated', async () => {
  const { page, context } = await app.open(account)
  // Granted up front, so that no question of the browser stands in the way of the recording.
  await context.grantPermissions(['microphone'])
  await openService(page, '平台咨询')
  await heading(page, '平台咨询').waitFor()

  await page.getByPlaceholder('请输入消息内容').fill('滤嘴多久换一次')
  await button(page, '发送').click()
  await messages(page).getByText('滤嘴多久换一次', { exact: true }).waitFor()
  await answer(page, '回复', '每三个月换一次')
  await messages(page).getByText('每三个月换一次').waitFor()

  await button(page, '切换到语音').click()
  await speak(page)
  await messages(page)
    .getByRole('button', { name: /^语音\d秒/ })
    .waitFor()

  await button(page, '更多').click()
  const choosing = page.waitForEvent('filechooser')
  await button(page, '相册').click()
  await (await choosing).setFiles('public/icons/icon-192.png')
  const pictures = messages(page).getByRole('button', { name: '查看图片' })
  await pictures.waitFor()

  await answer(page, '发图片')
  // The first picture is the user's own, the second the one from the service.
  await pictures.nth(1).click()
  const addressIn = (place: Locator) => place.locator('img').evaluate((image: HTMLImageElement) => image.src)
  const viewer = page.getByRole('dialog', { name: '查看图片' })
  // Comparing addresses shows that the viewer opened the tapped picture and not the first of the
  // chat.
  expect(await addressIn(viewer)).toBe(await addressIn(pictures.nth(1)))
  await button(page, '关闭').click()

  await answer(page, '确认申请')
  await button(page, '撤销申请').click()
  await button(page, '确定').click()
  // Once withdrawn, the application must not offer the button again.
  await button(page, '撤销申请').waitFor({ state: 'detached' })

  await answer(page, '请评价服务')
  await button(page, '有用').click()
  await messages(page).getByText('感谢您的评价').waitFor()

  const sent = await app.standIn<{ method: string; data: Record<string, unknown> }[]>(
    'GET',
    'requests?path=csa/csaapp/',
  )
  const posted = sent.filter(({ method }) => method === 'POST').map(({ data }) => data)
  // The array has to match in length and order: text, voice, picture, withdrawal and rating, with
  // no message posted twice. Fields that are not named here may hold anything.
  expect(posted).toMatchObject([
    { message_type: 1, content: '滤嘴多久换一次' },
    { message_type: 3, duration: expect.any(Number) },
    { message_type: 2 },
    { message_id: expect.any(Number) },
    { appraise: 1 },
  ])
})
