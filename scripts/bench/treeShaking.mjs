import { connectTrainer, countFrames, openPhone, session, slowDown, smoothness } from './phone.mjs'

const COINS = 150
const WATCHED = 6_000

/** How smoothly the money tree is shaken on a slow phone towards the end of a long group, when many coins lie beneath it. */
export async function measureTreeShaking(browser, origin) {
  const { context, page } = await openPhone(browser, await session(origin))
  await plantTree(origin)
  await page.goto(`${origin}/?extmsg=${encodeURIComponent(JSON.stringify({ type: 106 }))}`)
  await page.getByRole('button', { name: '我已知晓并同意' }).click()
  await page.getByRole('button', { name: '选择摇树模式' }).click()
  await page.getByRole('button', { name: '呼气摇树' }).click()
  await connectTrainer(page)
  await page.getByRole('dialog').getByRole('button', { name: '关闭' }).click()
  await page.getByRole('button', { name: '更换摇树模式' }).waitFor()
  // Whoever blows at once is taken for a fault of the sensor.
  await page.waitForTimeout(1500)
  await page.evaluate(() => void setInterval(() => window.simulator.trainers.WC.breathe(), 200))
  await page.waitForFunction((count) => document.querySelectorAll('[data-lying]').length >= count, COINS, {
    timeout: 180_000,
  })
  await slowDown(page)
  const figures = await smoothness('money tree with 150 coins', () => page.evaluate(countFrames, WATCHED))
  await context.close()
  await fellTree(origin)
  return figures
}

export const fellTree = (origin) => fetch(`${origin}/standin/faults`, { method: 'DELETE' })

/** The stand-in's groups are shorter than real ones. */
export function plantTree(origin) {
  const profile = { tree_upgrade: 0, tree_last_level: 4, fighting_value: 500, min_fighting_value: 480 }
  const tree = { level: 4, difficulty_level: 8, target_load: 10, breathe_count: 60, profile }
  const answer = { kind: 'answer', path: 'game/swordsman/jointree', times: null, code: 1, data: { tree } }
  return fetch(`${origin}/standin/faults`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(answer),
  })
}
