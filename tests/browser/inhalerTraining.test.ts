import { test } from 'vitest'
import { account, button, heading, openTrainingSetup, serveApp } from './harness'
import { quickly, quicklyUntil } from './quickly'

const app = serveApp()

test('a training without a network waits on the phone, is uploaded before the next one, and stands in its report', async () => {
  const { page } = await app.open(account)
  await openTrainingSetup(page)
  await button(page, '我已知晓并同意').click()
  await button(page, '吸入给药训练').click()
  await button(page, '开始').click()
  await page.getByRole('button', { name: 'WC01230001' }).click()
  await heading(page, '设备绑定').waitFor({ state: 'detached' })
  await app.standIn('POST', 'faults', { kind: 'lost', path: 'partner/medicine/breath/save' })
  await button(page, '开始').click()
  await heading(page, '吸入给药训练').waitFor()
  await page.evaluate(() => void setInterval(() => window.simulator!.trainers.WC.breathe(), 500))
  for (const remaining of [3, 2, 1]) {
    await page.getByText(`${remaining} 次`).waitFor()
    await button(page, '确认').click()
    // The first inhalation takes as long as in life.
    if (remaining < 3) await quicklyUntil(page, '结束')
    await page.getByRole('dialog', { name: '屏气' }).getByRole('button', { name: '结束' }).click()
    await quickly(page, () => page.getByText('由于网络问题用药训练数据暂时保存到本地').waitFor())
    await button(page, '好的').click()
  }
  await heading(page, '训练结论').waitFor()
  await app.standIn('DELETE', 'faults')

  await button(page, '返回').click()
  await button(page, '开始').click()
  await button(page, '上传数据').click()
  await page.getByText('上传成功').waitFor()
  await button(page, '返回').click()
  await page.getByRole('navigation').getByRole('button', { name: '报告' }).click()
  await button(page, '吸入给药训练').click()
  await heading(page, '第3次').waitFor()
})
