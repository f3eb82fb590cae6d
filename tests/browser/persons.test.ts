import type { Page } from 'playwright-core'
import { afterEach, expect, test } from 'vitest'
import { account, button, serveApp } from './harness'

const app = serveApp()
// A test that stops halfway would otherwise leave its faults to the next one.
afterEach(() => app.standIn('DELETE', 'faults'))

test('reports belong to the person chosen on the home page, also when they fail to load', async () => {
  const { page } = await app.open(account)
  const tabs = page.getByRole('navigation')
  const reports = page.getByRole('region', { name: '报告' })
  // Works from any page with the navigation and ends on the reports. It waits until the home page
  // names the new person, so that the reports aren't opened while the former one is still chosen.
  const choose = async (from: string, to: string) => {
    await tabs.getByRole('button', { name: '首页' }).click()
    await page.getByRole('button', { name: `使用人 ${from}` }).click()
    await page.getByRole('dialog').getByRole('button', { name: to }).click()
    await page.getByRole('button', { name: `使用人 ${to}` }).waitFor()
    await tabs.getByRole('button', { name: '报告' }).click()
  }

  await choose('林晓峰', '陈玉兰')
  await reports.getByText('陈玉兰').waitFor()

  await app.standIn('POST', 'faults', { kind: 'lost', path: 'breath/report/latest' })
  await choose('陈玉兰', '林晓峰')
  await reports.getByText('网络故障').waitFor()
  // The former person's report must not stay in sight while the new person's can't be loaded.
  expect(await reports.getByText('陈玉兰').count()).toBe(0)

  await app.standIn('DELETE', 'faults')
  await reports.getByRole('button', { name: '重试' }).click()
  await reports.getByText('林晓峰').waitFor()
})

test('nobody is added twice because the persons could not be loaded', async () => {
  // Planted before the app opens, because the persons are already loaded on the home page.
  await app.standIn('POST', 'faults', { kind: 'lost', path: 'veridaza/family' })
  const { page } = await app.open(account)
  const retry = page.getByRole('button', { name: '加载失败，重试' })
  await retry.waitFor()
  await page.getByRole('button', { name: '呼吸检测' }).click()
  await page.getByRole('status').getByText('网络请求错误').waitFor()
  // A list that failed to load is not an empty one, so the form for a new person must stay closed.
  expect(await page.getByText('基本信息').count()).toBe(0)

  await app.standIn('DELETE', 'faults')
  await retry.click()
  await page.getByRole('button', { name: '使用人 林晓峰' }).waitFor()
})

test('a long list grows as the user scrolls, and a pull below the last row of a short one loads it anew', async () => {
  const { page } = await app.open(account)
  await page.getByRole('button', { name: '使用人 林晓峰' }).waitFor()
  const persons = Array.from({ length: 500 }, (_, at) => ({ id: at + 1, name: `病人${at + 1}` }))
  const answer = (data: typeof persons) =>
    app.standIn('POST', 'faults', {
      kind: 'answer',
      path: 'veridaza/family/contact',
      code: 1,
      data: { total: data.length, data },
    })
  await answer(persons)
  await page.getByRole('button', { name: '账户信息' }).click()
  const rows = page.getByRole('listitem')
  // Without exact, 病人1 would also match 病人10 and 病人100.
  await rows.getByText('病人1', { exact: true }).waitFor()
  expect(await rows.count()).toBeLessThan(100)
  // Each poll brings the last row so far into view and counts again, so the list gets further
  // occasions to grow until more than 100 of the 500 rows are there.
  const scrolledOn = async () => {
    await rows.last().scrollIntoViewIfNeeded()
    return rows.count()
  }
  await expect.poll(scrolledOn).toBeGreaterThan(100)

  await app.standIn('DELETE', 'faults')
  await answer(persons.slice(0, 2))
  await page.getByPlaceholder('输入搜索内容').fill('病人')
  await page.getByRole('button', { name: '搜索' }).click()
  await page.getByText('没有更多数据了').waitFor()
  await app.standIn('DELETE', 'faults')
  await answer(persons.slice(0, 3))
  // The finger starts at 500, beneath the two short rows, and moves down to 760. The third person
  // is only in the newest answer, so seeing them proves that the list was loaded again.
  await swipe(page, 500, 760)
  await rows.getByText('病人3', { exact: true }).waitFor()
})

test('wheels rest on the option nearest to where they were scrolled, and days that a month lacks are gone', async () => {
  const { page } = await app.open(account)
  await button(page, '我的').click()
  await button(page, '账号管理').click()
  await button(page, '添加').click()
  await page.getByRole('button', { name: '生日' }).click()
  const [years, months, days] = await page.getByRole('slider').all()
  const shows = (label: string) => page.locator(`[role=slider][aria-valuetext="${label}"]`).waitFor()

  // A row is 44 pixels high, so 80.4 rows are 3537.6 pixels, a little past row 80 at 3520. The
  // nearest option is therefore row 80, which is 1980.
  await years!.evaluate((wheel) => wheel.scrollTo(0, 80.4 * 44))
  await shows('1980年')
  await months!.evaluate((wheel) => wheel.scrollTo(0, 0))
  await shows('1月')
  await days!.evaluate((wheel) => wheel.scrollTo(0, wheel.scrollHeight))
  await shows('31日')
  // January becomes February while the day stands at 31. As 1980 is a leap year, the day falls
  // back to 29 and not to 28.
  await months!.press('ArrowDown')
  await shows('29日')
  await button(page, '确定').click()
  await button(page, '生日 1980-02-29').waitFor()
})

/** Draws a finger down or up the middle of the screen. */
async function swipe(page: Page, from: number, to: number) {
  const phone = await page.context().newCDPSession(page)
  // Called without a height it sends no touch points, which is what the protocol expects of
  // touchEnd.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...y: number[]) =>
    phone.send('Input.dispatchTouchEvent', { type, touchPoints: y.map((at) => ({ x: 180, y: at })) })
  await touch('touchStart', from)
  // Eight moves, since one jump would hardly look like a drag: from 500 to 760 each is 32.5
  // pixels, the first ending at 532.5.
  for (let step = 1; step <= 8; step++) await touch('touchMove', from + ((to - from) * step) / 8)
  await touch('touchEnd')
}
