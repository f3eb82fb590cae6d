import { openPhone, session, slowDown } from './phone.mjs'

const MESSAGES = 500

/** How long a slow phone takes to open a long talk with a doctor, and to show what the doctor says next. */
export async function measureDoctorChat(browser, origin) {
  const { context, page } = await openPhone(browser, await session(origin))
  await page.goto(origin)
  const cases = await (await fetch(`${origin}/standin/room/list`)).json()
  // Only a case that offers the act of replying can take the doctor's messages.
  const { id } = cases.find(({ acts }) => acts.some(({ name }) => name === '回复'))
  // Each message is awaited before the next is sent, so that number 499, which the timer looks
  // for, is really the last of the 500.
  for (let said = 0; said < MESSAGES; said++)
    await answer(origin, id, `第${said}条：先不加量，夜里咳嗽时坐起来，慢慢呼气。`)
  await page.getByRole('button', { name: '我的', exact: true }).click()
  await page.getByRole('button', { name: '我的问诊' }).click()
  await page.getByText('夜里咳嗽两次').click()
  const enter = page.getByRole('button', { name: '进入问诊' })
  await enter.waitFor()
  await slowDown(page)
  const opened = [await page.evaluate(timeToRead, `第${MESSAGES - 1}条`)]
  while (opened.length < 5) {
    await page.getByRole('button', { name: '返回' }).click()
    // The old talk must be gone before the next round, or its text could end the wait at once.
    await page.locator('[role="log"]').waitFor({ state: 'detached' })
    opened.push(await page.evaluate(timeToRead, `第${MESSAGES - 1}条`))
  }
  const news = []
  // Each round sends a text of its own, `新消息0` to `新消息4`, so an earlier message can't pass for the
  // new one.
  while (news.length < 5) news.push(await page.evaluate(timeToNews, { id, text: `新消息${news.length}` }))
  await context.close()
  const median = (times) => times.sort((a, b) => a - b)[2]
  return {
    [`talk of ${MESSAGES} messages on a processor 4 times slower, ms until it can be read`]: median(opened),
    [`talk of ${MESSAGES} messages on a processor 4 times slower, ms until a new one shows`]: median(news),
  }
}

const answer = (origin, id, text) =>
  fetch(`${origin}/standin/room/do`, { method: 'POST', body: JSON.stringify({ id, act: '回复', text }) })

/** Runs in the browser: opens the talk. */
async function timeToRead(last) {
  const start = performance.now()
  const open = [...document.querySelectorAll('button')].find((button) => button.textContent === '进入问诊')
  open.click()
  // The timer inside the frame callback lets the browser paint before the text is checked. At
  // least one frame therefore counts in every time.
  do await new Promise((next) => requestAnimationFrame(() => setTimeout(next)))
  while (!document.querySelector('[role="log"]')?.textContent.includes(last))
  return Math.round(performance.now() - start)
}

/** Runs in the browser, from where the doctor says something too. */
async function timeToNews({ id, text }) {
  const start = performance.now()
  // Not awaited: the clock covers the way to the back end and back as well as the drawing.
  fetch('/standin/room/do', { method: 'POST', body: JSON.stringify({ id, act: '回复', text }) })
  do await new Promise((next) => requestAnimationFrame(() => setTimeout(next)))
  while (!document.querySelector('[role="log"]').textContent.includes(text))
  return Math.round(performance.now() - start)
}
