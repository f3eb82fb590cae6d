import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { account, button, heading, inFeed, openFromFeed, serveApp } from './harness'

const app = serveApp()

async function openArticle(page: Page, title: string) {
  await openFromFeed(page, title)
  await page.getByText('作者对本内容涉及知识产权负全部责任').waitFor()
}

test('an article that is liked and kept, and whose author is followed, shows so in the list beneath', async () => {
  const { page } = await app.open(account)
  await openArticle(page, '花粉季出门三件套')
  const bar = page.getByRole('contentinfo')
  for (const name of ['点赞', '收藏']) {
    await button(page, name).click()
    await bar.getByRole('button', { name, pressed: true }).waitFor()
  }
  await button(page, '关注').click()
  await button(page, '已关注').waitFor()
  const praise = await page
    .getByRole('article')
    .getByRole('button', { name: '点赞' })
    .getAttribute('aria-label')

  await page.goBack()
  const card = inFeed(page, '花粉季出门三件套')
  await card.getByRole('button', { name: praise!, exact: true, pressed: true }).waitFor()
  await card.getByRole('button', { name: '已关注' }).waitFor()
  expect(await app.standIn('GET', 'requests?path=social/content/shoucang')).toHaveLength(1)
})

test('an article that tries to run a script is readable and runs none', async () => {
  const { page } = await app.open(account)
  await openArticle(page, '小心这篇')
  const article = page.getByRole('article')
  await article.getByText('三天根治哮喘').waitFor()
  await article.getByText('点我领药').click()
  expect(await article.locator('script, [onerror], [href^="javascript"]').count()).toBe(0)
  expect(await page.title()).toBe('Ombrix')
})

test('an article made for a wide screen fits into its place, covers nothing else and makes no noise', async () => {
  const { page } = await app.open(account)
  const introtext = `<p style="width: 800px">宽</p><p style="position: fixed; inset: 0; z-index: 9">大</p>
<audio autoplay controls src="/oss/none.mp3"></audio>`
  await app.standIn('POST', 'faults', {
    path: 'social/content/wzmx',
    kind: 'answer',
    times: 1,
    code: 1,
    data: { id: 2004, type: 1, introtext, user: { id: 704, nickname: '桂花树' } },
  })
  await openArticle(page, '花粉季出门三件套')
  await button(page, '返回').click({ trial: true })
  const article = page.getByRole('article')
  expect((await article.getByText('宽').boundingBox())?.width).toBeLessThan(360)
  expect(await article.locator('audio').evaluate((audio: HTMLAudioElement) => audio.autoplay)).toBe(false)
})

test('pictures, videos and links of an article open where they should', async () => {
  const { page, context } = await app.open(account)
  await context.route('https://health.example/**', (route) => route.fulfill({ body: 'Hello' }))
  await openArticle(page, '缩唇呼吸：三分钟学会')
  const article = page.getByRole('article')
  // The first try meets a network that has just gone.
  await context.route('**/ImageViewer-*', (route) => route.abort())
  await article.locator('img[src*="community"]').click()
  await button(page, '重试').waitFor()
  await context.unroute('**/ImageViewer-*')
  await button(page, '重试').click()
  await page.getByRole('dialog').getByAltText('图片1').waitFor()
  await page.goBack()

  await article.getByRole('link', { name: '训练手册' }).click()
  await page.getByRole('dialog').getByText('https://health.example/lips').waitFor()
  const [tab] = await Promise.all([context.waitForEvent('page'), button(page, '确定').click()])
  expect(tab.url()).toBe('https://health.example/lips')

  const film = page.locator('article video')
  await film.evaluate((video: HTMLVideoElement) => video.play())
  await article.getByRole('button', { name: '王建国医生' }).click()
  await expect.poll(() => film.evaluate((video: HTMLVideoElement) => video.paused)).toBe(true)
})

test('reading aloud begins with a tap and ends with the page', async () => {
  const { page, context } = await app.open(account)
  await context.addInitScript(() => {
    const { play } = HTMLMediaElement.prototype
    HTMLMediaElement.prototype.play = function () {
      Object.assign(window, { heard: this })
      return play.call(this)
    }
  })
  await page.reload()
  const isHeard = () =>
    page.evaluate(() => {
      const { heard } = window as { heard?: HTMLMediaElement }
      return heard !== undefined && !heard.paused
    })
  await openArticle(page, '缩唇呼吸：三分钟学会')
  await button(page, '朗读').click()
  await expect.poll(isHeard).toBe(true)
  await button(page, '停止').waitFor()
  await button(page, '返回').click()
  await heading(page, '社区').waitFor()
  expect(await isHeard()).toBe(false)
})

test('a closed film leaves nothing of its page in memory', async () => {
  const { page, context } = await app.open(account)
  const film = '跟我做一套呼吸操'
  const watch = async () => {
    const card = inFeed(page, film).getByRole('button', { name: film, exact: true })
    await card.click({ position: { x: 8, y: 8 } })
    await page.locator('video').waitFor()
    await button(page, '返回').click()
    await page.locator('video').waitFor({ state: 'detached' })
  }
  const tools = await context.newCDPSession(page)
  const nodes = async () => {
    await tools.send('HeapProfiler.collectGarbage')
    return (await tools.send('Memory.getDOMCounters')).nodes
  }
  await openFromFeed(page, film)
  await button(page, '返回').click()
  await watch()
  const before = await nodes()
  for (let times = 0; times < 3; times++) await watch()
  await expect.poll(nodes).toBeLessThan(before + 100)
})
