import { timesAfterTap } from './phone.mjs'

/** How long a slow phone takes from an article to the tribe of the doctor who wrote it, with what goes on there. */
export async function measureTribeHome(browser, origin) {
  const findButton = async (page) => {
    await page.goto(`${origin}/?extmsg=${encodeURIComponent(JSON.stringify({ type: 1, id: 2001 }))}`)
    const button = page.getByRole('button', { name: '进入部落' })
    await button.waitFor()
    return button
  }
  const [time] = await timesAfterTap(browser, origin, findButton, ['公告'])
  return { "a tribe's home on a processor 4 times slower, ms until it can be read": time }
}
