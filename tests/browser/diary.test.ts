/*
 * Checks the diary's monthly charts, which lie across the screen where it can be turned and stand
 * upright where it can't. Turning has to be allowed with letScreenTurn before the diary opens; the
 * last test leaves that out on purpose. The tests go in and out by the ways a phone offers and
 * compare the size of the viewport after each.
 */
import type { Page } from 'playwright-core'
import { beforeAll, expect, test } from 'vitest'
import { account, button, openService, serveApp } from './harness'
import { isAcross, letScreenTurn, pressBackAcross, setHidden, upright } from './landscape'

const app = serveApp()

/** Nobody is asked for their consent to the diary any more. */
beforeAll(async () => {
  // The consent is given once for the account, over the network, so that no test meets the
  // question.
  const { token } = await app.standIn<{ token: string }>('POST', `session/${account.phone}`)
  const options = { method: 'POST', headers: { authorization: token }, body: '{"fun":1}' }
  await fetch(`${app.origin()}/api/appcommon/clause/agree`, options)
})

/** The way to the month is on the diary of the day. */
async function openDiary(page: Page) {
  await openService(page, '哮喘日记')
  await openMonth(page)
}

const openMonth = (page: Page) => button(page, '趋势').click()

test('the diary lies across the screen, month by month, and every way out turns it back', async () => {
  const { page } = await app.open(account)
  // Month 5 is June, as months count from 0. Its 30th is the last day, so the whole month has
  // entries to show and no 31st.
  const lastJune = new Date(new Date().getFullYear() - 1, 5, 30)
  // Set before the diary opens, so that it starts with June. Timers go on running; only the date
  // stands still.
  await page.clock.setFixedTime(lastJune)
  await letScreenTurn(page)
  await openDiary(page)
  await page.getByRole('img', { name: /^6月 PEF, .*30日 早 \d+\.0 晚 \d+\.0/ }).waitFor()
  await expect.poll(() => isAcross(page)).toBe(true)
  // The newest day stands at the right end, not the first one at the left.
  const month = page.getByRole('img', { name: /^6月 PEF/ }).locator('..')
  // What is still hidden at the right: a content of 1200 pixels in a box of 700, scrolled by 500,
  // leaves 0. The scroll position may be a fraction, hence less than 1.
  const hidden = () => month.evaluate((box) => box.scrollWidth - box.clientWidth - box.scrollLeft)
  await expect.poll(hidden).toBeLessThan(1)
  const table = page.getByRole('table')
  await page.getByRole('tab', { name: '用药及症状' }).click()
  await table.getByRole('columnheader', { name: '30日' }).waitFor()
  // Wider than the 360 pixels that the last test takes as the limit of an upright screen.
  expect((await table.boundingBox())!.width).toBeGreaterThan(700)

  await button(page, '6月').click()
  await page.getByRole('slider').press('ArrowUp')
  await button(page, '确定').click()
  // June has no 31st, so this column proves that another month was loaded.
  await table.getByRole('columnheader', { name: '31日' }).waitFor()
  await table.getByRole('row', { name: '咳嗽' }).getByRole('img').first().waitFor()

  await page.goBack()
  await button(page, '趋势').waitFor()
  await expect.poll(() => page.viewportSize()).toEqual(upright)

  // Goes in a second time to leave by the back key of the turned screen, after the page's own way
  // back above.
  await openMonth(page)
  await expect.poll(() => isAcross(page)).toBe(true)
  await pressBackAcross(page)
  await button(page, '趋势').waitFor()
  await expect.poll(() => page.viewportSize()).toEqual(upright)
})

test('a call or the back key above a sheet leaves the diary open, and the next tap turns it again', async () => {
  const { page } = await app.open(account)
  await letScreenTurn(page)
  await openDiary(page)
  await expect.poll(() => isAcross(page)).toBe(true)
  // Hiding the page, as a call does, turns the screen back. Showing it again isn't enough to turn
  // it: that takes the tap below.
  await setHidden(page, true)
  await expect.poll(() => page.viewportSize()).toEqual(upright)
  await setHidden(page, false)

  const month = page.getByRole('button', { name: /^\d+月$/ })
  await month.tap()
  await expect.poll(() => isAcross(page)).toBe(true)
  await pressBackAcross(page)
  // Back closes the sheet but not the diary, whose month button is tapped next.
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  await month.tap()
  await expect.poll(() => isAcross(page)).toBe(true)
})

test('the diary stands upright where the screen can not be turned, and shows what was recorded last', async () => {
  // Medicine is marked on days 1 to 3 of 31, so the newest entry stands near the left end.
  const days = Array.from({ length: 31 }, (_, at) => ({ day: at + 1, is_drug: at < 3 ? 1 : 0 }))
  const path = 'dudiraz/asthma-diary/symptomstrend'
  await app.standIn('POST', 'faults', { kind: 'answer', path, code: 1, data: { data: days } })
  const { page } = await app.open(account)
  await openDiary(page)
  const chart = page.getByRole('img', { name: /PEF/ })
  await chart.waitFor()
  await expect.poll(() => page.evaluate(() => !document.fullscreenElement)).toBe(true)
  await page.getByRole('tab', { name: '用药及症状' }).click()
  const lastDose = page.getByRole('img', { name: '用药' }).last()
  const { x } = (await lastDose.boundingBox())!
  // The mark of day 3 must be in sight. A chart scrolled to day 31 would have pushed it out at the
  // left.
  expect(x).toBeGreaterThan(0)
  expect(x).toBeLessThan(360)
  await button(page, '返回').click()
  await button(page, '趋势').waitFor()
})
