import { expect, test } from 'vitest'
import type { JsonObject } from '../../src/api'
import { subjectOf } from '../../src/app/links/messageMeanings'
import { messageKindRows } from '../../src/app/messages/messageKindRows'
import { account, button, serveApp } from './harness'
import { follow, inThreeWindows } from './walk'

const app = serveApp()

/** These leave the user where they are, or begin anew with the home page. */
const withoutPage: unknown[] = [undefined, 'nothing', 'treatmentHome']

test.each(messageKindRows([2, 3, 4, 5].map((one_type) => ({ one_type }))))(
  'each message in $title opens what it is about, and the back key leads back',
  async ({ kind, title }) => {
    const sent = await app.standIn<JsonObject[]>('POST', 'messages', {})
    const names = sent
      .filter((message) => String(message.one_type) === kind)
      .filter((message) => !withoutPage.includes(subjectOf(message).target?.type))
      .map(({ title }) => String(title))
    expect(names).not.toEqual([])

    const faults = await inThreeWindows(async (share) => {
      // Where the least has room.
      const { page } = await app.open({ ...account, size: { width: 412, height: 915 }, textScale: 2 })
      await button(page, '我的').click()
      await page.getByRole('button', { name: '消息中心' }).click()
      await page.getByRole('button', { name: title }).click()
      const rows = page.getByRole('listitem')
      await rows.first().waitFor()

      const open = async (name: string) => {
        const row = rows.filter({ has: page.getByText(name, { exact: true }) }).first()
        // What stands further down is drawn as the user comes near.
        while ((await row.count()) === 0) await rows.last().scrollIntoViewIfNeeded()
        await row.getByRole('button', { name }).click()
      }
      return follow(
        page,
        share(names).map((name) => [name, () => open(name)]),
      )
    })
    expect(faults).toEqual([])
  },
  180_000,
)
