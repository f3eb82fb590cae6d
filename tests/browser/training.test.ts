import type { Page } from 'playwright-core'
import { beforeEach, expect, test } from 'vitest'
import { account, button, heading, openTrainingSetup, type Session, serveApp } from './harness'
import { quickly, quicklyUntil } from './quickly'

const app = serveApp()

beforeEach(() => app.standIn('POST', 'reset'))

/** Begins to exhale against a load. */
async function begin(page: Page) {
  await openTrainingSetup(page)
  await button(page, '我已知晓并同意').click()
  await button(page, '呼气训练').click()
  await button(page, '手动').click()
  await button(page, '开始').click()
  await page.getByRole('button', { name: 'WC01230001' }).click()
  await page.getByText('当前阻抗:6cmH2O').waitFor()
}

const untilLeft = (page: Page, breaths: number) => quicklyUntil(page, `剩余次数 ${breaths}`)

/** Leaves a training that can't be sent now. */
async function endUnsent(page: Page) {
  await page.goBack()
  await page.getByRole('dialog', { name: '确定要退出当前训练吗?' }).getByText('确定').last().click()
  await page.getByText('由于网络问题训练数据暂时保存到本地').waitFor()
  await button(page, '好的').click()
  await heading(page, '呼气训练').waitFor({ state: 'detached' })
}

test('an exhale training against a load ends with what it gained, and its report has the same figures', async () => {
  const { page } = await app.open(account)
  await quickly(page, () => begin(page))
  const finish = page.getByRole('dialog', { name: '训练完成' })
  await quickly(page, () => finish.waitFor())

  const [training] = await app.savedReports()
  expect(training).toMatchObject({
    train_model: 4,
    train_type: 2,
    target_load: 6,
    breathe_count: 6,
    source: 2,
  })
  await page.getByText(`${training!.ToVol!.toFixed(1)}L`, { exact: true }).waitFor()
  await finish.getByText('+12 功力').waitFor()
  await finish.getByText(`最大呼气压：${training!.PkSIn!.toFixed(0)}cmH2O`).waitFor()

  await button(page, '查看报告').click()
  await heading(page, '呼气训练报告').waitFor()
  await page.getByRole('row', { name: `最大呼气压 cmH2O ${training!.PkSIn!.toFixed(0)}` }).waitFor()
  await page.getByRole('row', { name: `总呼气量 L ${training!.ToVol!.toFixed(2)}` }).waitFor()
  await expect.poll(() => page.getByRole('row', { name: /^\d+ / }).count()).toBe(6)
})

test('a training that can’t be sent outlives the app, and is offered before the next one', async () => {
  const { page } = await app.open(account)
  await quickly(page, () => begin(page))
  await untilLeft(page, 4)
  await app.standIn('POST', 'faults', { kind: 'lost', path: 'breath/reportnew' })
  await endUnsent(page)

  await page.reload()
  await button(page, '呼吸训练').click()
  await button(page, '上传数据').click()
  await page.getByText('上传成功').waitFor()
  const [lost, ...uploaded] = await app.savedReports()
  expect(lost).toMatchObject({ breathe_count: 2 })
  expect(uploaded).toEqual([lost])
})

test('a training belongs to its window until that is closed in the middle of it', async () => {
  const { page, context } = await app.open(account)
  await quickly(page, () => begin(page))
  await untilLeft(page, 4)
  const other = await context.newPage()
  await other.goto(app.origin())
  await openTrainingSetup(other)
  await page.close()
  await other.goBack()
  await button(other, '呼吸训练').click()
  await button(other, '上传数据').click()
  await other.getByText('上传成功').waitFor()
  expect(await app.savedReports()).toHaveLength(1)
})

test('a training is its patient’s, also when another window logs in somebody else in the middle of it', async () => {
  const { page, context } = await app.open(account)
  await quickly(page, () => begin(page))
  await untilLeft(page, 4)
  const other = await context.newPage()
  await other.goto(`${app.origin()}/standin/`)
  const logIn = (session: Session) =>
    other.evaluate(({ token, userId }) => {
      localStorage.setItem('token', token)
      localStorage.setItem('USER_ID', String(userId))
    }, session)
  await logIn({ token: 'of somebody else', userId: 1 })
  await page.bringToFront()
  await untilLeft(page, 3)
  await endUnsent(page)
  await heading(page, '登录').waitFor()
  expect(await app.savedReports()).toEqual([])

  const own = await app.standIn<Session>('POST', `session/${account.phone}`)
  await logIn(own)
  await button(page, '使用人 林晓峰').waitFor()
  await button(page, '呼吸训练').click()
  await button(page, '上传数据').click()
  await page.getByText('上传成功').waitFor()
  expect(await app.savedReports()).toMatchObject([{ uid: own.userId }])
})

test('a trainer lost after two breaths costs none of them', async () => {
  const { page } = await app.open(account)
  await begin(page)
  // As slowly as in life.
  await page.getByText('剩余次数 4', { exact: true }).waitFor()
  await page.evaluate(() => window.simulator!.trainers.WC.disconnect())
  await page.getByRole('dialog', { name: '设备已断开' }).getByText('确定').click()
  await page.getByRole('dialog', { name: '训练完成' }).getByText('确定').click()
  await heading(page, '呼吸训练').waitFor()
  expect(await app.savedReports()).toMatchObject([{ breathe_count: 2 }])
})
