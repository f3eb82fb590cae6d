import { openPhone, session, slowDown } from './phone.mjs'

const ITEMS = 5000

/** How long a slow phone takes to show a long list after the tap on its button, and a letter that is typed above it. */
export async function measureLongList(browser, origin) {
  const { context, page } = await openPhone(browser, await session(origin))
  await page.goto(origin, { waitUntil: 'networkidle' })
  const persons = Array.from({ length: ITEMS }, (_, at) => ({
    id: at + 1,
    name: `第${at + 1}位`,
    sex: 1,
    age: 60,
  }))
  const data = { total: ITEMS, data: persons }
  const answer = { kind: 'answer', path: 'veridaza/family/contact', code: 1, data }
  await fetch(`${origin}/standin/faults`, { method: 'POST', body: JSON.stringify(answer) })
  await slowDown(page)
  const { shown, letter } = await page.evaluate(useList)
  await fetch(`${origin}/standin/faults`, { method: 'DELETE' })
  await context.close()
  return {
    [`list of ${ITEMS} items on a processor 4 times slower, ms until it shows`]: shown,
    [`list of ${ITEMS} items on a processor 4 times slower, ms for a letter above it`]: letter,
  }
}

/** Runs in the browser. */
async function useList() {
  const timeUntil = async (isDone) => {
    const start = performance.now()
    // Checks only after a frame has had its chance to be painted, so even an instant result costs
    // one frame.
    do await new Promise((next) => requestAnimationFrame(() => setTimeout(next)))
    while (!isDone())
    return Math.round(performance.now() - start)
  }
  document.querySelector('[aria-label="账户信息"]').click()
  // The closing `位` makes this match the first person alone: `第11位` doesn't contain `第1位`.
  const shown = await timeUntil(() => document.body.textContent.includes('第1位'))
  document.querySelector('input').focus()
  // Inserts the letter as typing would, with an input event that the page can react to; setting
  // `value` would fire none.
  document.execCommand('insertText', false, '王')
  const letter = await timeUntil(() => document.querySelector('input').value === '王')
  return { shown, letter }
}
