import type { Page } from 'playwright-core'
import { beforeEach, expect, test } from 'vitest'
import { account, button, connectOximeter, heading, openService, serveApp } from './harness'
import { isAcross, letScreenTurn, pressBackAcross, setHidden, upright } from './landscape'
import { quickly } from './quickly'

const app = serveApp()

beforeEach(() => app.standIn('POST', 'reset'))

interface SentExercise {
  totalSeconds: number
  effectiveSeconds: number
  pointAarray: { oxygen_heartbeat: [oxygen: number, rate: number][]; maxHeartRate: number }
}

/** Of the patient who is in rehabilitation. */
async function openPrescription(page: Page) {
  await button(page, '使用人 林晓峰').click()
  await page.getByRole('dialog').getByRole('button', { name: '陈玉兰' }).click()
  await openService(page, '康复处方')
}

const go = (page: Page) => page.getByRole('button', { name: /热身操$/ }).click()

/** Along a video of ten seconds. */
async function begin(page: Page) {
  await go(page)
  await button(page, '无，开始训练').tap()
  await button(page, '播放').tap()
}

async function exercise(page: Page) {
  await letScreenTurn(page)
  await openPrescription(page)
  await begin(page)
}

/** In a moment, once the video moves. */
async function passMinute(page: Page) {
  await page.getByText(/任务时间 0:00:0[1-9]/).waitFor()
  await page.evaluate(() => {
    const now = performance.now.bind(performance)
    performance.now = () => now() + 60_000
  })
}

async function leave(page: Page) {
  await button(page, '返回').tap()
  await page.getByRole('dialog').getByText('确定', { exact: true }).tap()
  await heading(page, '康复处方').waitFor()
}

async function sentExercises() {
  const path = 'partner/prescribe/addplanexecutiondata'
  const requests = await app.standIn<{ data: SentExercise }[]>('GET', `requests?path=${path}`)
  return requests.map(({ data }) => data)
}

test('a heart that beats too fast raises the alarm, and its seconds don’t count', async () => {
  const { page } = await app.open(account)
  await connectOximeter(page)
  await exercise(page)
  await page.getByRole('status').getByText('达到目标心率要求').waitFor()
  await page.evaluate(() => window.simulator!.simulation.set({ pulseRate: 140 }))
  const alarm = page.getByRole('dialog', { name: '达到报警心率' })
  await alarm.waitFor()
  expect(await page.getByText('达到目标心率要求').count()).toBe(0)
  await alarm.getByText('确定').tap()
  await page.evaluate(() => window.simulator!.simulation.set({ pulseRate: 90 }))
  await page.getByText('90bpm', { exact: true }).waitFor()

  // The video has ended: from now on nothing counts.
  await button(page, '播放').waitFor()
  await page.getByText('任务时间 0:00:09').waitFor()
  await quickly(page, () => page.evaluate(() => new Promise((passed) => setTimeout(passed, 2000))))
  await button(page, '完成').tap()
  await page.getByRole('dialog').getByText('确定', { exact: true }).tap()

  await expect.poll(() => page.viewportSize()).toEqual(upright)
  await heading(page, '疲劳程度').waitFor()
  await page.getByText('适中').click()
  const { x, y } = (await button(page, '提交').boundingBox())!
  await page.touchscreen.tap(x + 100, y + 20)
  // Somebody old taps again, and must not say by accident that nothing hurt.
  await page.waitForTimeout(600)
  await page.touchscreen.tap(x + 100, y + 20)
  await page.getByText('请选择症状', { exact: true }).waitFor()
  await button(page, '无以上情况').click()
  await heading(page, '完成训练').waitFor()
  const [sent] = await sentExercises()
  const { totalSeconds, effectiveSeconds, pointAarray } = sent!
  const rates = pointAarray.oxygen_heartbeat.map(([, rate]) => rate)
  expect([9, 10]).toContain(totalSeconds)
  expect(rates).toContain(140)
  expect(effectiveSeconds).toBe(rates.filter((rate) => rate !== 140).length)
  expect(pointAarray.maxHeartRate).toBe(90)
})

test('who leaves the full screen is asked first, and another app pauses the exercise', async () => {
  const { page } = await app.open(account)
  await exercise(page)
  await expect.poll(() => isAcross(page)).toBe(true)
  await pressBackAcross(page)
  await page.getByRole('dialog').getByText('取消').tap()
  await expect.poll(() => isAcross(page)).toBe(true)

  await button(page, '暂停').waitFor()
  await setHidden(page, true)
  await button(page, '播放').waitFor()
  await setHidden(page, false)
  await button(page, '播放').tap()
  await button(page, '暂停').waitFor()
  await expect.poll(() => isAcross(page)).toBe(true)

  await leave(page)
  await expect.poll(() => page.viewportSize()).toEqual(upright)
})

test('what was done of an exercise outlives the app, unless the patient has left it', async () => {
  const { page, context } = await app.open(account)
  await exercise(page)
  await passMinute(page)
  await setHidden(page, true)
  await setHidden(page, false)
  await leave(page)
  await begin(page)
  await passMinute(page)
  await setHidden(page, true)

  const next = await context.newPage()
  await next.goto(app.origin())
  await openPrescription(next)
  // By now the phone has had the time that it gives a hidden app.
  await page.close()
  await go(next)
  await button(next, '上传数据').click()
  await next.getByText('上传成功').waitFor()
  expect(await sentExercises()).toMatchObject([{ times: 1 }])
})
