/*
 * Takes a question to a doctor from its form to all the places where it's listed, and checks the
 * time left to pay on phones with unusual clocks. The long test is a chain: the payment makes the
 * question appear, app.otherSide answers and approves it, and the later steps need that answer.
 * inList finds the question by its title within a named tab, whichever page that tab is on.
 */
import type { Locator, Page } from 'playwright-core'
import { beforeEach, expect, test } from 'vitest'
import { account, button, heading, openService, payInWindow, returnToApp, serveApp } from './harness'

const app = serveApp()

beforeEach(async () => {
  await app.standIn('POST', 'reset')
  // The question has to stay unanswered until otherSide acts, because 待回答 is checked first.
  await app.standIn('PUT', 'room/alone', { actAlone: false })
})

const title = '训练后胸口发紧，还能继续练吗？'
const tab = (page: Page, name: string) => page.getByRole('tab', { name })
const inList = (page: Page, name: string) =>
  page.getByRole('tabpanel', { name }).getByRole('listitem').filter({ hasText: title })

async function fillIn(page: Page) {
  await page.getByRole('textbox', { name: '年龄' }).fill('62')
  await button(page, '女').click()
  await page.getByRole('textbox', { name: '输入标题' }).fill(title)
  await page.getByRole('textbox', { name: '设为私人可见后' }).fill('昨天把阻力加到了四级。')
  // The wait begins together with the click; begun afterwards, it could miss the chooser.
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    page.getByRole('button', { name: '上传图片' }).click(),
  ])
  await chooser.setFiles(['public/icons/icon-192.png', 'public/icons/icon-512.png'])
  await button(page, '9.9元').click()
}

/** What is being answered stays in sight while the keyboard covers half of the screen. */
async function seenAboveKeyboard(page: Page, answered: Locator) {
  const { width, height } = page.viewportSize()!
  // Halving the height stands in for the keyboard, which a test browser doesn't show.
  await page.setViewportSize({ width, height: height / 2 })
  const isSeen = () =>
    answered.evaluate((element) => {
      const { x, y } = element.getBoundingClientRect()
      // Looks one pixel inside the upper left corner. If a bar covers that point, another element
      // is found; if it lies outside the screen, the result is null, and contains(null) is false.
      return element.contains(document.elementFromPoint(x + 1, y + 1))
    })
  await expect.poll(isSeen).toBe(true)
  // The steps that follow need the full height again.
  await page.setViewportSize({ width, height })
}

test('a question with pictures and a reward is paid, answered by voice, talked about, kept, and found in all lists', async () => {
  const { page } = await app.open(account)
  await openService(page, '部落主页')
  await button(page, '向TA提问').click()
  await fillIn(page)
  await page.getByRole('contentinfo').getByRole('button', { name: '提问' }).click()
  await button(page, '同意').click()
  await button(page, '是').click()
  await page.getByText('悬赏9.9元,向').waitFor()
  await payInWindow(page, () => button(page, '确认支付').click())
  await inList(page, '已完成').getByText('￥9.9').waitFor()

  await page.goBack()
  await button(page, '我的问答').click()
  await inList(page, '待回答').getByText('问题还未回答').waitFor()
  await app.otherSide(title, '语音回答')
  await app.otherSide(title, '通过')
  await returnToApp(page)
  // The question must leave the tab for unanswered ones, not merely be added to the other.
  await inList(page, '待回答').waitFor({ state: 'detached' })
  await tab(page, '已回答').click()
  const voice = page.getByRole('button', { name: /^语音/ })
  await voice.click()
  // Clicks near the corner, away from the voice button that lies in the same entry.
  await inList(page, '已回答')
    .getByRole('button', { name: title })
    .click({ position: { x: 8, y: 8 } })
  await heading(page, '详情').waitFor()
  // What was heard in the list has fallen silent.
  expect(await voice.getAttribute('aria-pressed')).toBe('false')
  // Played again here, so that the page's own player is tested and not the one in the list.
  await voice.click()
  await page.getByRole('button', { name: /^语音/, pressed: true }).waitFor()
  await button(page, '图片2，共2张').waitFor()
  await page.getByRole('contentinfo').getByRole('textbox').fill('谢谢王医生')
  await button(page, '发送').click()
  const answer = page
    .getByRole('listitem')
    .filter({ hasText: '谢谢王医生' })
    .getByRole('button', { name: '回复' })
    .last()
  await answer.click()
  await seenAboveKeyboard(page, answer)
  await button(page, '收藏').click()
  await page.getByText('收藏成功').waitFor()

  await page.goBack()
  await page.goBack()
  await tab(page, '问答').click()
  await inList(page, '问答').waitFor()
  await page.goBack()
  await page.goBack()
  await openService(page, '社区')
  await button(page, '内容管理').click()
  // The same question must be found as one the user asked and, since 收藏 was pressed, as a
  // favourite.
  for (const name of ['我的提问', '我的收藏']) {
    await tab(page, name).click()
    await inList(page, name).waitFor()
  }
})

// The first entry of each row just completes the test's name; the second is spread into the
// options for opening the app. 3,600,000 milliseconds are one hour.
test.each([
  ['whose clock is an hour ahead', { ahead: 3_600_000 }],
  ['that is in another zone', { zone: 'Pacific/Auckland' }],
])('on a phone %s a question can be paid for as long as the back end takes the money', async (_, clock) => {
  const { page } = await app.open({ ...account, ...clock })
  await openService(page, '部落主页')
  await button(page, '我的问答').click()
  const left = page.getByRole('tabpanel', { name: '待回答' }).getByRole('timer')
  // Expects between 20 and 30 minutes. If the phone's clock were simply subtracted, an hour ahead
  // would have used up all of it, and another zone could shift it by hours.
  expect(await left.textContent()).toMatch(/^0:2\d:\d\d$/)
  await button(page, '去支付').click()
  await page.getByText(/^请在2\d分钟内完成支付/).waitFor()
})
