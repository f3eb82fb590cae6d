import { countFrames, fling, openPhone, session, slowDown, smoothness } from './phone.mjs'

const QUESTIONS = 100
const HOUR = 3_600_000

/** How smoothly a user's questions scroll on a slow phone, while every fifth counts down the time left to pay it. */
export async function measureQuestionList(browser, origin) {
  return smoothness(`${QUESTIONS} questions`, async () => {
    const { context, page } = await openPhone(browser, await session(origin))
    const tribe = { type: 7, tribe_id: 301 }
    await page.goto(`${origin}/?extmsg=${encodeURIComponent(JSON.stringify(tribe))}`)
    const data = { data: Array.from({ length: QUESTIONS }, (_, at) => question(at)) }
    const answer = { kind: 'answer', path: 'tribe/question/select', code: 1, data, times: 1 }
    await fetch(`${origin}/standin/faults`, { method: 'POST', body: JSON.stringify(answer) })
  })
}
