/*
 * Trains while an oximeter is worn and checks its values, the alarm and the readings afterwards.
 * The test changes the oxygen through window.simulator inside the page, and the long stretches of
 * the training run inside quickly.
 */
import { expect, test } from 'vitest'
import { account, button, connectOximeter, heading, serveApp } from './harness'
import { quickly } from './quickly'

const app = serveApp()

test('an oximeter worn during a training shows its values, and raises an alarm when oxygen falls', async () => {
  const { page } = await app.open(account)
  await connectOximeter(page)
  await button(page, '呼吸训练').click()
  await button(page, '我已知晓并同意').click()
  await button(page, '开始').click()
  await quickly(page, async () => {
    await page.getByRole('button', { name: 'WC01230001' }).click()
    await heading(page, '吸气训练').waitFor()
  })
  const oxygen = page.getByRole('row', { name: '血氧' })
  await oxygen.getByText('97%').first().waitFor()
  // Lowering the oxygen before a breath was measured could make 93 the value to compare with, and
  // no alarm would follow.
  await page.getByText('0.0L').waitFor({ state: 'detached' })

  // Not too low by itself, but four less than before the first breath.
  await page.evaluate(() => window.simulator!.simulation.set({ spo2: 93 }))
  await page.getByRole('status').getByText('达到报警血氧，血氧值过低').waitFor()
  // The outer cells fall to 93% while the middle one keeps the 97% from before.
  await expect.poll(() => oxygen.getByRole('cell').allTextContents()).toEqual(['93%', '97%', '93%'])

  // It's still worn when the training is over.
  await quickly(page, () => page.getByRole('dialog', { name: '训练完成' }).waitFor())
  await page.evaluate(() => window.simulator!.simulation.set({ spo2: 95 }))
  await page.getByText('95%').waitFor()
})
