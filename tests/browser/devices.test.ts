/*
 * Connects simulated trainers and an oximeter to the app, breaks the connection, updates firmware
 * and sets up Wi-Fi. The simulator lives in the page as window.simulator, so the tests can make a
 * device fail or read its state there, while the app is worked by its buttons. Long waits are run
 * through the helpers for speed. Helpers that connect start from the home page, and a firmware
 * update needs a connected trainer.
 */
import type { Page } from 'playwright-core'
import { afterEach, expect, test } from 'vitest'
import { account, button, heading, logInAgain, serveApp } from './harness'
import { quickly, quicklyUntil } from './quickly'

const app = serveApp()
// A test may have offered a damaged file, and that offer would last into the next test.
afterEach(() => offerFirmware('good'))

const names = { WC: 'WC01230001', WB: 'WB01230002', NE: 'NE01230003' }
type Family = keyof typeof names

/** The simulator's own controls stand beside the app. */
const appOf = (page: Page) => page.locator('#app')

/**
 * The function runs inside the page and can't see variables of the test, so the family is passed
 * along as an argument.
 */
const loseTrainer = (page: Page, family: Family) =>
  page.evaluate((family) => window.simulator!.trainers[family].disconnect(), family)

/** From the home page, to which the app returns when the trainer knows who is measured. */
async function connectTrainer(page: Page, family: Family) {
  await page.getByRole('button', { name: '连接设备' }).click()
  const trainer = page.getByRole('button', { name: names[family] })
  // Waiting starts together with the click, because the message about syncing may be gone soon
  // after.
  await Promise.all([quicklyUntil(page, '正在同步信息'), trainer.click()])
  await quickly(page, () => page.getByRole('region', { name: '设备' }).getByText('已连接').waitFor())
  // The binding page must have closed before the caller looks for anything on the home page.
  await page.getByRole('heading', { name: '设备绑定' }).waitFor({ state: 'detached' })
}

async function openDevices(page: Page) {
  await page.getByRole('navigation').getByRole('button', { name: '我的' }).click()
  await page.getByRole('button', { name: '设备管理' }).click()
}

const offerFirmware = (file: 'good' | 'damaged') =>
  fetch(`${app.origin()}/firmware/offer`, { method: 'PUT', body: JSON.stringify({ file }) })

/**
 * Ends as soon as the update has been started; the caller decides whether it succeeds, fails or is
 * cut off.
 */
async function openFirmwareUpdate(page: Page) {
  await openDevices(page)
  await page.getByRole('button', { name: '呼吸训练器' }).click()
  await quickly(page, () => page.getByRole('button', { name: '发现新版本，点击进行升级' }).click())
  await page.getByRole('button', { name: '固件升级' }).click()
  await page.getByRole('button', { name: '开始更新' }).click()
}

test.each(['WC', 'WB', 'NE'] as const)('connects, loses and finds a %s trainer again', async (family) => {
  const { page } = await app.open(account)
  await connectTrainer(page, family)
  await loseTrainer(page, family)
  await page.getByRole('region', { name: '设备' }).getByText('未连接').waitFor()
  // Connecting again needs the home page, where the first connection has ended.
  await connectTrainer(page, family)
})

test('connects an oximeter beside the trainer, and known devices by itself', async () => {
  const { page } = await app.open(account)
  await connectTrainer(page, 'WB')
  await openDevices(page)
  const trainer = page.getByRole('button', { name: '呼吸训练器' })
  const oximeter = page.getByRole('button', { name: '血氧仪' })
  await oximeter.click()
  await oximeter.getByText('已连接').waitFor()
  // The trainer must not have been dropped for the sake of the oximeter.
  await trainer.getByText('已连接').waitFor()

  // After the reload nothing is tapped to connect, so both devices must come back by themselves.
  await page.reload()
  await openDevices(page)
  await trainer.getByText('已连接').waitFor()
  await oximeter.getByText('已连接').waitFor()
  await oximeter.click()
  await page.getByRole('button', { name: '是', exact: true }).click()
  await oximeter.getByText('未连接').waitFor()
  // Disconnecting by hand doesn't make the app forget the device: its name stays.
  await oximeter.getByText('SpO208-0004').waitFor()
})

test('a trainer connected before the login learns who is measured: whoever was, when the session ended by itself', async () => {
  const { page } = await app.open(account)
  await button(page, '使用人 林晓峰').click()
  await page.getByRole('dialog').getByRole('button', { name: '陈玉兰' }).click()
  await button(page, '使用人 陈玉兰').waitFor()
  // A single 401 ends the session without the user logging out, so the person chosen above has to
  // be remembered.
  await app.standIn('POST', 'faults', { kind: 'answer', path: 'user/getuserinfo', code: 401, times: 1 })
  await button(page, '我的').click()
  await heading(page, '登录').waitFor()
  // Back from the login, the trainer is connected while nobody is logged in.
  await page.goBack()
  await button(page, '首页').click()
  await page.getByRole('button', { name: '连接设备' }).click()
  await page.getByRole('button', { name: names.WC }).click()
  // Nobody may know without a login what the trainer can be used for.
  await heading(page, '登录').waitFor()

  await logInAgain(page)
  await button(page, '使用人 陈玉兰').waitFor()
  const selected = () => page.evaluate(() => window.simulator!.trainers.WC.selectedContact)
  // Read from the trainer itself, since the name on the screen doesn't prove that the device was
  // told. It may learn it a little later, hence the poll.
  await expect.poll(selected).toBe(1)
})

test('connects the device that the user chooses from the browser’s list', async () => {
  const { page } = await app.open(account)
  await page.getByRole('button', { name: '连接设备' }).waitFor()
  await page.evaluate(() => {
    const { central, trainers } = window.simulator!
    // Without a scanner the app has to rely on choose, which here answers at once with the NE
    // trainer, as if the user had picked it.
    Object.assign(central, { scanner: undefined, choose: async () => trainers.NE })
  })
  await page.getByRole('button', { name: '连接设备' }).click()
  await quickly(page, async () => {
    await page.getByRole('button', { name: '搜索设备' }).click()
    await page.getByRole('region', { name: '设备' }).getByText('已连接').waitFor()
  })
})

test('sends no damaged firmware', async () => {
  // Offered before the app looks for an update, so that it meets the damaged file.
  await offerFirmware('damaged')
  const { page } = await app.open(account)
  await connectTrainer(page, 'WC')
  await openFirmwareUpdate(page)
  // Looks within the app alone, because the simulator's controls beside it could show similar
  // text.
  await appOf(page).getByText('校对文件出错').waitFor()
  await page.getByRole('heading', { name: '检测升级' }).waitFor()
})

test('tells on the home page that an update was cut off, and that the next one is installed', async () => {
  const { page } = await app.open(account)
  await connectTrainer(page, 'NE')
  await openFirmwareUpdate(page)
  await page.getByRole('dialog', { name: '设备升级中，请勿操作设备及手机' }).waitFor()
  // The dialog shows that the update is under way, so the connection breaks in the middle of it.
  await loseTrainer(page, 'NE')
  await quicklyUntil(page, '设备升级失败')

  // The failed update leaves the user elsewhere, and connecting starts from the home page.
  await page.getByRole('navigation').getByRole('button', { name: '首页' }).click()
  await connectTrainer(page, 'NE')
  await openFirmwareUpdate(page)
  await quicklyUntil(page, '设备升级中，请耐心等待')
  await quicklyUntil(page, '设备升级成功')
  // Asks the simulated device for its version, as the message of success comes from the app alone.
  expect(await page.evaluate(() => window.simulator!.trainers.NE.mcuVersion)).toBe(60)
})

test('brings the trainer into a Wi-Fi network', async () => {
  const { page } = await app.open(account)
  await connectTrainer(page, 'NE')
  await openDevices(page)
  await page.getByRole('button', { name: '呼吸训练器' }).click()
  await page.getByRole('button', { name: '去配置' }).click()
  // The quotation marks here and the space in the password are characters that careless joining of
  // text could spoil.
  await page.getByRole('textbox', { name: 'Wi-Fi名称' }).fill('家里的"网"')
  await page.getByLabel('密码', { exact: true }).fill('password 1')
  await page.getByRole('button', { name: '下一步' }).click()
  await page.getByText('开始配网').waitFor()
  await quickly(page, () => page.getByText('配网成功').waitFor())
  await page.getByRole('button', { name: '立即体验' }).click()
  await page.getByRole('navigation').waitFor()
})
