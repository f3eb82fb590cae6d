import { openPhone, scrollThrough, session, slowDown, smoothness } from './phone.mjs'

const QUESTIONS = 100
const HOUR = 3_600_000
/**
 * The Swedish locale writes local time as `YYYY-MM-DD hh:mm:ss`. Negative hours lie in the past.
 */
const around = (hours) => new Date(Date.now() + hours * HOUR).toLocaleString('sv-SE')

/** How smoothly the user's questions scroll on a slow phone, while every fifth counts down the time left to pay it. */
export async function measureQuestionList(browser, origin) {
  return smoothness(`list of ${QUESTIONS} questions`, async () => {
    const { context, page } = await openPhone(browser, await session(origin))
    await page.goto(`${origin}/?share_type=9&tribe_id=301`)
    const open = page.getByRole('button', { name: '我的问答' })
    await open.waitFor()
    await page.waitForLoadState('networkidle')
    const data = { data: Array.from({ length: QUESTIONS }, (_, at) => question(at)) }
    const answer = { kind: 'answer', path: 'tribe/question/select', code: 1, data, times: 1 }
    await fetch(`${origin}/standin/faults`, { method: 'POST', body: JSON.stringify(answer) })
    await open.click()
    const questions = page.getByRole('tabpanel', { name: '待回答' }).getByRole('article')
    await questions.first().waitFor()
    await page.waitForLoadState('networkidle')
    await slowDown(page)
    const counted = await scrollThrough(questions, QUESTIONS)
    await context.close()
    return counted
  })
}

/**
 * Questions 0, 5, 10 and so on are unpaid, 20 of the 100, with a deadline an hour ahead so that it
 * doesn't run out while frames are counted. The number of pictures varies too: `at % 4` of 0 keeps
 * all three names, 1 keeps two, and 3 keeps none.
 */
const question = (at) => ({
  id: at + 1,
  age: 62,
  sex: 1,
  reward: 9.9,
  create_time: around(-2),
  update_time: around(-1),
  user: { nickname: '晨跑的松鼠' },
  doctor: { name: '王建国' },
  content: {
    title: `第${at + 1}个问题`,
    fulltext: '每年秋天都会咳嗽两三周，夜里更明显。现在早晚各吸一次药，峰流速没有变化，需要调整用药吗？',
    img: ['药盒', '血氧仪', '报告'].slice(at % 4).join(),
  },
  ...(at % 5 === 0
    ? { order_state: 0, pay_time: around(1) }
    : { order_state: 1, answer_state: 1, answer_time: around(-1), answer: '现在的用药先不要停。' }),
})
