/*
 * Checks in a real browser what pages shown in the app's iframe, links from outside and texts of
 * the back end can and cannot do to the app. Tests start with `app.open`; several go on through
 * `followLink`, and then work on two sides: `page` is the app with its iframe element, while
 * `webPage` leads to what is inside. Locators on `page` don't look into the frame. Routes and
 * canned answers are set before the step that loads what they replace.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { account, comesToRest, serveApp, webPage } from './harness'

const app = serveApp()

/** Opens a web page by a link, as anybody may send one. */
async function followLink(page: Page, url: string) {
  const message = encodeURIComponent(JSON.stringify({ type: 166, url, title: '网页命令' }))
  // A toast may have gone by the time that all pictures have come.
  await page.goto(`${app.origin()}/?extmsg=${message}`, { waitUntil: 'commit' })
}

/** Opens the stand-in's page with every command. */
async function openCommands(): Promise<Page> {
  const { page } = await app.open(account)
  await followLink(page, '/h5/commands')
  // Found in the app's document, not in the frame: it tells that the app has taken the link, not
  // that the web page has loaded.
  await page.getByRole('heading', { name: '网页命令' }).waitFor()
  return page
}

test('a link opens a web page, which gets the token and can close itself', async () => {
  const page = await openCommands()
  expect(new URL(page.url()).search).toBe('')
  const web = await webPage(page)
  await web.getByRole('button', { name: '读取登录令牌' }).click()
  const token = await page.evaluate(() => localStorage.getItem('token'))
  await web.getByText(token!).waitFor()
  await web.getByRole('button', { name: '关闭网页' }).click()
  await page.locator('iframe').waitFor({ state: 'detached' })
})

test('the back key still closes pages after a web page went on to another one', async () => {
  const page = await openCommands()
  const web = await webPage(page)
  // The link leads to the same page with another query. The button 关闭网页 goes with the old body, so
  // seeing it again proves that the new document has loaded.
  await web.locator('body').evaluate(() => {
    document.body.innerHTML = '<a href="/h5/commands?next">下一页</a>'
  })
  await web.getByRole('link', { name: '下一页' }).click()
  await web.getByRole('button', { name: '关闭网页' }).waitFor()
  await page.getByRole('button', { name: '返回' }).click()
  await page.locator('iframe').waitFor({ state: 'detached' })

  // Going on inside the frame added an entry to the history that it shares with the app. Had
  // closing left one behind, this press would be spent on it and the text wouldn't come.
  await page.goBack()
  await page.getByText('再按一次退出').waitFor()
})

test('the back key leads from a web page that failed to the one before it', async () => {
  const page = await openCommands()
  await page.context().route('**/h5/broken', (route) => route.fulfill({ status: 500 }))
  await (await webPage(page)).locator('body').evaluate(() => location.assign('/h5/broken'))
  await page.getByText('加载失败').waitFor()
  await page.evaluate(() => history.back())
  await page.getByText('加载失败').waitFor({ state: 'detached' })
  await (await webPage(page)).getByRole('button', { name: '关闭网页' }).click()
})

test('what a web page still does once the user has gone on closes nothing but itself', async () => {
  const page = await openCommands()
  const web = await webPage(page)
  await web.getByRole('button', { name: '打开呼吸测试' }).click()
  const menu = page.getByRole('heading', { name: '呼吸检测' })
  await menu.waitFor()
  // The frame is still in the document behind the newly opened page. Messages arrive in the order
  // they're sent, so once `webview/close` has removed the iframe, both `goto` commands have been
  // heard too.
  await web.locator('body').evaluate(() => {
    for (const command of ['goto/home', 'goto/advert?type=156', 'webview/close'])
      parent.postMessage(`tovu://${command}`, location.origin)
  })
  await page.locator('iframe').waitFor({ state: 'detached' })
  // Playwright clicks only what is visible and not covered, so this proves that the page opened
  // from the frame is still on top.
  await menu.click()
  await page.goBack()
  await page.getByRole('navigation').getByRole('button', { name: '首页' }).click()
})

test('the texts of web pages grow with those of the phone, and never twice', async () => {
  const { page, context } = await app.open({ ...account, textScale: 2 })
  // Four characters of 16px are 64px wide, 128px at scale 2, and would be 256px if scaled twice.
  // `scaled` asks for it by its meta tag, `adjusted` brings 200% itself.
  const styles = {
    plain: '<style>html { text-size-adjust: 100% }</style>',
    scaled: '<meta name="text-scale" content="scale"><style>p { font-size: 1rem }</style>',
    adjusted: '<style>html { text-size-adjust: 200% }</style>',
  }
  for (const [name, style] of Object.entries(styles))
    await context.route(`**/h5/${name}*`, (route) =>
      route.fulfill({ contentType: 'text/html', body: `${style}<p><span>呼吸训练</span></p>` }),
    )
  await followLink(page, '/h5/plain')
  const text = (await webPage(page)).locator('span')
  const width = async () => Math.round((await text.boundingBox())?.width ?? 0)
  await expect.poll(width).toBe(128)

  // Ends with `plain` once more: what was done for the pages before it mustn't carry over.
  for (const name of ['scaled', 'adjusted', 'plain']) {
    await text.evaluate((_, next) => location.assign(next), `/h5/${name}`)
    // Each page is to be 128px wide, so the poll below could pass on the old one. Wait until the
    // frame has the new path and has finished loading.
    await page.waitForFunction((path) => {
      const { location, document: shown } = document.querySelector('iframe')!.contentWindow!
      return location.pathname === path && shown.readyState === 'complete'
    }, `/h5/${name}`)
    await expect.poll(width, { message: name }).toBe(128)
  }

  const phone = await context.newCDPSession(page)
  await phone.send('Emulation.setEmulatedOSTextScale', { scale: 1 })
  await expect.poll(width).toBe(64)
})

test('texts of the back end keep their looks, but cannot bring scripts or forms along', async () => {
  const content = `<p style="color: red">正文</p>
    <a href="https://example.com/">网站</a> <a href="javascript:hacked = 1">链接</a>
    <map name="picture"><area href="https://example.com/" alt="图中的链接"></map>
    <img src="missing.png" onerror="hacked = 1"><form action="https://example.com/"><input name="password"></form>`
  await app.standIn('POST', 'faults', {
    kind: 'answer',
    path: 'appcommon/getclauseone',
    code: 1,
    data: { content },
  })
  const { page } = await app.open()
  await page.getByRole('button', { name: '《隐私政策》' }).click()
  const text = page.getByRole('article')
  // Were the `javascript:` address still there, this click would create `window.hacked`, as the
  // failing picture's `onerror` would; the check for `hacked` below covers both.
  await text.getByText('链接').click()
  expect(await text.locator('form, input, [onerror], [href^="javascript"]').count()).toBe(0)
  for (const link of await text.locator('[href]').all())
    expect(await link.getAttribute('target')).toBe('_blank')
  expect(await page.evaluate(() => 'hacked' in window)).toBe(false)
  expect(await text.getByText('正文').evaluate((element) => getComputedStyle(element).color)).toBe(
    'rgb(255, 0, 0)',
  )
})

test('a page without an origin of its own cannot act for the user', async () => {
  const command = 'tovu://thirdproduct/accept?invite_code=EVIL'
  const banner = { id: 1, image: '', ad_description: '外部网页', ad_associate_url: 'https://evil.example/' }
  await app.standIn('POST', 'faults', {
    kind: 'answer',
    path: 'appcommon/banner-list',
    code: 1,
    data: [banner],
  })
  const { page, context } = await app.open(account)
  // `sandbox` without `allow-same-origin` gives the page an opaque origin, so its messages come
  // with the origin `null`. Its script still runs, and `'*'` lets it send to whatever page holds
  // it.
  await context.route('https://evil.example/**', (route) =>
    route.fulfill({
      contentType: 'text/html',
      headers: { 'content-security-policy': 'sandbox allow-scripts' },
      body: `<button onclick="parent.postMessage('${command}', '*')">Send</button>`,
    }),
  )
  await page.getByRole('button', { name: '外部网页' }).click()
  // The app has listened for longer, so it has heard the message by then.
  const heard = page.evaluate(() => new Promise((resolve) => addEventListener('message', resolve)))
  await (await webPage(page)).getByRole('button', { name: 'Send' }).click()
  await heard
  await comesToRest(page)
  expect(await app.standIn('GET', 'requests?path=thirdproduct')).toEqual([])
})

test('a link cannot run an uploaded file as the app', async () => {
  const { page, context } = await app.open(account)
  // Served under the app's own origin, this script could reach `top` and the token if it ran in
  // the frame; the title would then show it.
  const body = '<script>top.document.title = localStorage.token</script>'
  await context.route('**/img/images/upload/1.html', (route) =>
    route.fulfill({ contentType: 'text/html', body }),
  )
  await followLink(page, '/img/images/upload/1.html')
  await page.getByText('网页地址无效').waitFor()
  expect(await page.title()).toBe('Ombrix')
})

test('a link to another site names it and leaves the app', async () => {
  const { page, context } = await app.open(account)
  // Set on the context, since the link opens in a new tab that a route on `page` wouldn't cover.
  await context.route('https://evil.example/**', (route) => route.fulfill({ body: 'Hello' }))
  await followLink(page, 'https://evil.example/login')
  await page.getByRole('dialog').getByText('evil.example').waitFor()
  const tab = context.waitForEvent('page')
  await page.getByRole('button', { name: '确定', exact: true }).click()
  expect((await tab).url()).toBe('https://evil.example/login')
  expect(await page.locator('iframe').count()).toBe(0)
})
