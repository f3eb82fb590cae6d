import { expect, onTestFinished, test } from 'vitest'
import { account, button, heading, serveApp } from './harness'

const app = serveApp()
/**
 * The request at the start of the app; its answer brings the picture, or the news that the session
 * has ended.
 */
const path = 'user/user-statics/startpage-info'

test('the first start asks for consent and tells nobody anything before it has it', async () => {
  const { page } = await app.open()
  await page.getByRole('dialog', { name: '欢迎来到Ombrix' }).waitFor()

  await page.getByRole('button', { name: '《隐私政策》' }).click()
  await page.getByRole('heading', { name: '隐私政策', level: 2 }).waitFor()
  await page.goBack()
  await page.getByRole('button', { name: '暂不使用' }).click()
  await page.getByText('请关闭应用').waitFor()
  // Without consent not even an id for the device may be stored; after consent, below, there must
  // be one.
  expect(await page.evaluate(() => localStorage.getItem('deviceId'))).toBeNull()

  await page.reload()
  await page.getByRole('button', { name: '同意并使用' }).click()
  await page.getByRole('heading', { name: '登录' }).waitFor()
  expect(await page.evaluate(() => localStorage.getItem('deviceId'))).not.toBeNull()
})

test('who cannot load the app at the first start is told so and can try again', async () => {
  const { context } = await app.open()
  // A context of its own has no stored files, and without a service worker the request for the
  // script is sure to pass the route below.
  const firstStart = await context.browser()!.newContext({ serviceWorkers: 'block' })
  // Registered at once, so the context is closed even if a later step fails.
  onTestFinished(() => firstStart.close())
  const page = await firstStart.newPage()
  // Aborted once only, so the retry can load the script.
  await page.route('**/assets/app-*.js', (route) => route.abort(), { times: 1 })
  await page.goto(app.origin())
  await page.getByText('加载失败').waitFor()
  await button(page, '重试').click()
  await page.getByRole('dialog', { name: '欢迎来到Ombrix' }).waitFor()
})

test('the app goes on and opens again without a network', async () => {
  const { page, context } = await app.open({ ...account, keepsFiles: true })
  // Until a service worker controls the page, a reload without a network would have nothing to
  // answer it.
  await page.waitForFunction(() => navigator.serviceWorker.controller)
  await context.setOffline(true)
  await page.getByRole('navigation').getByRole('button', { name: '我的' }).click()
  await page.getByRole('button', { name: '关于' }).click()
  await page.getByRole('heading', { name: '关于' }).waitFor()

  await page.reload()
  await page.getByRole('navigation').getByRole('button', { name: '我的' }).click()
  await page.getByRole('button', { name: '退出登录' }).waitFor()
})

test('a picture of the back end is shown at the start, and nobody waits for one that does not come', async () => {
  const data = { id: 1, image: 'images/start/spring.png', isurl: 1, url: '/h5/commands' }
  // Given without a number of times, for the picture has to come again after the reload.
  await app.standIn('POST', 'faults', { kind: 'answer', path, code: 1, data })
  const { page } = await app.open(account)
  const picture = page.getByRole('button', { name: '查看详情' })
  await picture.waitFor()
  // The number on the button is the seconds left, so this skips right at the beginning of the
  // countdown.
  await page.getByRole('button', { name: '5跳过' }).click()
  await picture.waitFor({ state: 'detached' })
  await button(page, '我的').click()

  await page.reload()
  await picture.click()
  await page.getByRole('button', { name: '返回' }).click()
  await button(page, '我的').click()

  await app.standIn('POST', 'faults', { kind: 'delay', path, delay: 60_000 })
  await page.reload()
  // The answer is held up for a minute, and the home page must be usable long before.
  await button(page, '我的').click()
  // Otherwise the delay would also hold up the same request in the tests that follow.
  await app.standIn('DELETE', 'faults')
})

test('a session that has ended leads to the login page, with the home shell beneath it', async () => {
  const { page } = await app.open(account)
  await button(page, '我的').waitFor()
  await page.evaluate(() => localStorage.setItem('startPicture', 'true'))
  await app.standIn('POST', 'faults', { kind: 'answer', path, code: 401, times: 1 })
  await page.reload()
  await heading(page, '登录').waitFor()
  // The login page, and the question before leaving.
  await page.waitForFunction(() => history.state.depth === 2)
  // The login page lies above the home page, so one step back uncovers it instead of leaving the
  // app.
  await page.goBack()
  await button(page, '我的').waitFor()
  await page.goBack()
  await page.getByText('再按一次退出').waitFor()
  await page.goBack()
  // The second step back leaves the app for the blank page the tab began with.
  expect(page.url()).toBe('about:blank')
})

test('what the user aims at stays in its place when the banners come', async () => {
  await app.standIn('POST', 'faults', { kind: 'delay', path: 'appcommon/banner-list', delay: 1500, times: 1 })
  const { page } = await app.open(account)
  // Measured while the banners are still held up for 1.5 seconds.
  const before = await button(page, '呼吸检测').boundingBox()
  await button(page, '全部服务').waitFor()
  // Compares place and size, so a shift by a single pixel fails.
  expect(await button(page, '呼吸检测').boundingBox()).toEqual(before)
})
