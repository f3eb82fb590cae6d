/*
 * Checks that a chat keeps its place on the screen while messages arrive at either end, and that a
 * voice message can be withdrawn. Messages are told apart by their numbered beginnings, and their
 * vertical positions are compared before and after each change. The talk is filled from the other
 * side first, then the app is loaded again so that it starts with a part of it.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { account, button, openService, returnToApp, serveApp } from './harness'

const app = serveApp()

const list = (page: Page) => page.getByRole('log')
/**
 * The text goes into the pattern unescaped, so a beginning must hold no characters special to
 * regular expressions.
 */
const message = (page: Page, beginning: string) => list(page).getByText(new RegExp(`^${beginning}`))
const top = async (page: Page, beginning: string) => (await message(page, beginning).boundingBox())?.y

/** Opens the talk with customer service, which has said so many things, each told by its number. */
async function openTalk(said: number) {
  const { page, context } = await app.open(account)
  await context.grantPermissions(['microphone'])
  await openService(page, '平台咨询')
  await page.getByPlaceholder('请输入消息内容').fill('您好')
  await button(page, '发送').click()
  await message(page, '您好').waitFor()
  // The repeated ending makes each message long, so that the talk outgrows the screen and has to
  // scroll.
  const answer = (beginning: string) =>
    app.otherSide('平台咨询', '回复', beginning + '，请慢慢呼气'.repeat(8))
  // Sent one after the other, so that the numbers follow the order of the talk.
  for (let at = 1; at <= said; at++) await answer(`第${at}条`)
  // The app started anew finds only the newest of them at first.
  await page.goto(app.origin())
  await openService(page, '平台咨询')
  await message(page, `第${said}条`).waitFor()
  /** Something new is said, which the app asks for when the user returns to it. */
  const say = async (text: string) => {
    await answer(text)
    await returnToApp(page)
    await message(page, text).waitFor()
  }
  return { page, say }
}

test('a chat stays at its end, and what is read in its place, whatever is added before and behind', async () => {
  const { page, say } = await openTalk(45)
  // The new last message must stand where the old one stood. With 0 digits, toBeCloseTo allows
  // less than half a pixel of difference.
  const end = await top(page, '第45条')
  await say('第46条')
  expect(await top(page, '第46条')).toBeCloseTo(end!, 0)

  // The delay of a second leaves time to measure message 26, the oldest at hand, before 25 and
  // those above it are put in.
  await app.standIn('POST', 'faults', {
    kind: 'delay',
    path: 'csa/csaapp/messagelist',
    delay: 1000,
    times: 1,
  })
  await list(page).hover()
  await page.mouse.wheel(0, -5000)
  await list(page).getByText('加载中').waitFor()
  const first = await top(page, '第26条')
  await message(page, '第25条').waitFor({ state: 'attached' })
  expect(await top(page, '第26条')).toBeCloseTo(first!, 0)

  await say('第47条')
  expect(await top(page, '第26条')).toBeCloseTo(first!, 0)
})

test('a voice message is taken back by sliding up, and one that is too short is not sent', async () => {
  const { page } = await openTalk(1)
  await button(page, '切换到语音').click()
  const hold = button(page, '按住说话')
  await hold.hover()
  await page.mouse.down()
  await page.getByText('手指上滑,取消发送').waitFor()
  await page.mouse.up()
  await page.getByText('时间过短').waitFor()

  await hold.hover()
  await page.mouse.down()
  // Held for 1.1 seconds, so that the release is judged by the finger's slide and not as too
  // short.
  await page.waitForTimeout(1100)
  await page.mouse.move(180, 500)
  await button(page, '松开手指,取消发送').waitFor()
  await page.mouse.up()
  await hold.waitFor()
  expect(await list(page).getByRole('button').count()).toBe(0)
})
