import type { Page } from 'playwright-core'
import { beforeEach, expect, test } from 'vitest'
import { account, button, heading, openService, serveApp, tapBeside } from './harness'
import { quickly, quicklyUntil } from './quickly'

const app = serveApp()

beforeEach(() => app.standIn('POST', 'reset'))

const dialog = (page: Page, name: string) => page.getByRole('dialog', { name })
const harvest = (page: Page) => dialog(page, '本组累计获得呼吸豆')
const beansShown = async (page: Page) =>
  Number.parseInt((await page.getByRole('img', { name: /^\d+呼吸豆$/ }).getAttribute('aria-label'))!, 10)

/** Begins a first group with a trainer that has still to be connected. */
async function begin(page: Page) {
  await openService(page, '摇钱树')
  await button(page, '我已知晓并同意').click()
  await button(page, '选择摇树模式').click()
  await button(page, '呼气摇树').click()
  await page.getByRole('button', { name: 'WC01230001' }).click()
  await quickly(page, () => page.getByText('下次不再提示').click())
  await button(page, '关闭').click()
}

test('group by group beans fall, until the next tree opens and can be chosen', async () => {
  const { page } = await app.open(account)
  await begin(page)
  const before = await beansShown(page)
  await quickly(page, () => harvest(page).waitFor())
  const earned = Number(
    (
      await harvest(page)
        .getByText(/^\+\d+$/)
        .innerText()
    ).slice(1),
  )
  expect(earned).toBeGreaterThan(0)
  expect(await beansShown(page)).toBeGreaterThanOrEqual(before + earned)

  await harvest(page).getByText('吸气摇树').click()
  await quickly(page, () => dialog(page, '您的摇钱树升级啦').waitFor())
  await button(page, '去看看').click()
  await tapBeside(page)
  await page.getByRole('button', { name: '第2棵' }).click()
  await page.getByRole('button', { name: '第2棵', pressed: true }).waitFor()

  await button(page, '成绩').click()
  await page.getByRole('button', { name: '第1棵' }).click()
  const scores = page.getByRole('listitem').filter({ hasText: '详情' })
  await scores
    .nth(1)
    .filter({ hasText: `呼气${earned}` })
    .waitFor()
})

test('a trainer lost while the tree is shaken costs no breath, and nothing is asked twice', async () => {
  const { page } = await app.open(account)
  await begin(page)
  await quicklyUntil(page, '剩余次数 1')
  await page.evaluate(() => window.simulator!.trainers.WC.disconnect())
  await dialog(page, '设备已断开').getByText('确定').click()
  await heading(page, '全部服务').waitFor()
  expect(await app.savedReports()).toMatchObject([{ source: 4, breathe_count: 2 }])
  expect(await app.standIn('GET', 'requests?path=game/swordsman/record')).toHaveLength(1)
})
