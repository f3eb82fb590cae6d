import { expect, test } from 'vitest'
import { sampleTestDays } from '../../standin/health/sampleReports'
import { account, beginTest, button, heading, openService, serveApp } from './harness'
import { quickly } from './quickly'

const app = serveApp()

test('a test made now is found in the trend, on its day in the calendar, and in its assessment', async () => {
  const { page } = await app.open(account)
  const measured = async () =>
    (await page.getByRole('img', { name: 'MIP(cmH2O)' }).getAttribute('aria-label'))!.split(', ').slice(1)
  await button(page, '历史').click()
  const earlier = await measured()

  await button(page, '首页').click()
  await quickly(page, async () => {
    await beginTest(page, '吸气检测')
    await button(page, '结束测试').click()
  })
  await heading(page, '呼吸检测').waitFor()
  await button(page, '返回').click()
  const [inhaled] = await app.savedReports()
  const pressure = Number(inhaled!.PkSIn)

  await button(page, '历史').click()
  await expect
    .poll(measured)
    .toEqual([...earlier, expect.stringContaining(` ${Math.round(10 * pressure) / 10}`)])

  await button(page, '查看日历').first().click()
  // A click by its place would scroll on to another month while the page slides in.
  await page.locator(':not([inert]) > [aria-current=date][aria-label$=有记录]').dispatchEvent('click')
  await page.getByRole('button', { name: '测试报告' }).click()
  await page.getByRole('row', { name: 'MIP' }).getByText(pressure.toFixed(0), { exact: true }).waitFor()

  await page.goto(app.origin())
  await openService(page, '历史记录')
  await page.getByRole('button', { name: '测试报告' }).first().click()
  await page.getByRole('button', { name: '所有指标' }).first().click()
  const assessment = page.frameLocator('iframe[src*=record]')
  await assessment.getByRole('row', { name: 'MIP' }).getByText(pressure.toFixed(0), { exact: true }).waitFor()
})

test('the calendar of somebody who is not measured now leads to their reports, a month back too', async () => {
  const { page } = await app.open(account)
  await openService(page, '历史记录')
  await page.locator('section', { hasText: '陈玉兰' }).getByRole('button', { name: '测试报告' }).click()
  await button(page, '日历').click()
  const calendar = page.getByRole('region', { name: '日历' })
  const month = calendar.getByRole('heading')
  const now = await month.textContent()
  await calendar.getByRole('button', { name: '月15日' }).hover()
  await page.mouse.wheel(-200, 0)
  await expect.poll(() => month.textContent()).not.toBe(now)

  await calendar.getByRole('button', { name: `${testedLastMonth()}，有记录` }).click()
  await page.getByRole('button', { name: '测试报告' }).first().click()
  await page.getByRole('definition').getByText('陈玉兰').waitFor()
})

/** A day of the month before this one on which everybody has tested their breath. */
function testedLastMonth(): string {
  const today = new Date()
  const days = sampleTestDays.map(
    (ago) => new Date(today.getFullYear(), today.getMonth(), today.getDate() - ago),
  )
  const day = days.find((day) => day.getMonth() !== today.getMonth())!
  return `${day.getMonth() + 1}月${day.getDate()}日`
}
