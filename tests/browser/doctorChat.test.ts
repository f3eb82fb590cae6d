/*
 * Holds a consultation between patient and doctor: text, a picture and voice, a broken line, the
 * end and the way to a review. The patient works in the app, while the doctor's part is played
 * through otherSide. Messages are counted and awaited in the list, to show that none is lost or
 * doubled.
 */
import { expect, test } from 'vitest'
import { account, button, serveApp, speak } from './harness'

const app = serveApp()

test('patient and doctor talk by text, picture and voice, even after the line broke, until the doctor ends it', async () => {
  const { page, context } = await app.open(account)
  await context.grantPermissions(['microphone'])
  const doctor = (act: string, text?: string) => app.otherSide('支气管哮喘', act, text)
  const messages = page.getByRole('list', { name: '消息' }).getByRole('listitem')
  const say = async (text: string) => {
    await page.getByRole('textbox', { name: '消息' }).fill(text)
    // The button that comes in its place minds no second tap.
    await button(page, '发送').dblclick()
  }

  await button(page, '我的').click()
  await button(page, '我的问诊').click()
  await page.getByText('夜里咳嗽两次').click()
  await button(page, '进入问诊').click()
  await say('没有接触花粉')
  await doctor('回复', '有痰吗？')
  await messages.filter({ hasText: '有痰吗？' }).waitFor()

  await button(page, '更多').click()
  // Listens for the file chooser before the tap that opens it.
  const choosing = page.waitForEvent('filechooser')
  await button(page, '相册').click()
  // A screenshot of the page serves as the photo, so no file is needed.
  const buffer = await page.screenshot()
  await (await choosing).setFiles({ name: 'photo.png', mimeType: 'image/png', buffer })
  await button(page, '查看图片').waitFor()

  await button(page, '切换到语音').click()
  await speak(page)
  await page.getByRole('button', { name: /^语音\d秒/ }).waitFor()
  // The voice message must be through before the line is cut, or it could be left unsent beside
  // the text.
  await page.getByText('发送中').waitFor({ state: 'detached' })

  // The line breaks, and for a while no other can be had.
  await app.standIn('POST', 'faults', { kind: 'lost', path: '/websocket' })
  // New connections are refused first and the open ones cut afterwards; the other way round, the
  // app could connect again at once.
  await app.standIn('DELETE', 'sockets')
  await button(page, '切换到文字').click()
  await say('没有痰')
  await button(page, '未发送，点击重发').waitFor()
  // Said while the patient has no line, so it can arrive only after the app has connected again.
  await doctor('回复', '请多喝水')
  await app.standIn('DELETE', 'faults')
  await messages.filter({ hasText: '请多喝水' }).waitFor()
  await button(page, '未发送，点击重发').click()
  // Neither waiting nor failed: the message sent again has been accepted.
  await page.getByText(/未发送|发送中/).waitFor({ state: 'detached' })
  // What got through is said once.
  expect(await messages.filter({ hasText: '没有痰' }).count()).toBe(1)

  await doctor('结束')
  await messages.filter({ hasText: '问诊结束' }).waitFor()
  // With the end the field goes away, and new consultations are offered instead.
  await page.getByRole('textbox', { name: '消息' }).waitFor({ state: 'detached' })
  await button(page, '去咨询 电话咨询').click()
  await page.getByText('选择就诊人').waitFor()
  await page.goBack()
  await page.goBack()
  await button(page, '评价').click()
  await button(page, '匿名提交').waitFor()
})

test('whose doctor has written nothing yet reads that the description has arrived, until something is said', async () => {
  const { page } = await app.open(account)
  // The doctor accepts but writes nothing, which is the state in which the hint is due.
  await app.otherSide('感冒后咳嗽', '接诊')
  await button(page, '我的').click()
  await button(page, '我的问诊').click()
  await page.getByText('感冒好了两周').click()
  await button(page, '进入问诊').click()
  const hint = page.getByText('您的病情描述已发送给医生')
  await hint.waitFor()
  await app.otherSide('感冒后咳嗽', '回复', '咳嗽有痰吗？')
  await page.getByText('咳嗽有痰吗？').waitFor()
  // Counted at once, without waiting: when the first answer shows, the hint must already be gone.
  expect(await hint.count()).toBe(0)
})
