import { expect, test } from 'vitest'
import { account, button, heading, openService, serveApp } from './harness'

const app = serveApp()

test('what the user hides, and whom they block, is gone from the community and stays away', async () => {
  const { page } = await app.open(account)
  const item = (text: string) => page.getByRole('article').filter({ hasText: text })
  const choose = async (title: string, choice: string) => {
    await button(page, '更多').and(item(title).getByRole('button')).click()
    await button(page, choice).click()
    await item(title).waitFor({ state: 'detached' })
  }
  await openService(page, '社区')
  await item('跟我做一套呼吸操').waitFor()
  await choose('跟我做一套呼吸操', '屏蔽此类内容')
  await choose('妈妈的哮喘日记满三十天了', '拉黑作者')
  // Its author's other items can still be seen.
  await item('李文静').first().waitFor()

  await page.goBack()
  await page.frameLocator('iframe').getByText('社区', { exact: true }).dispatchEvent('click')
  await item('缩唇呼吸').waitFor()
  expect(await item('跟我做一套呼吸操').or(item('桂花树')).count()).toBe(0)
})

test('a tag leads to all that carries it, and from there to the next one', async () => {
  const { page } = await app.open(account)
  await openService(page, '社区')
  await button(page, '呼吸训练').first().click()
  await heading(page, '呼吸训练').waitFor()
  await button(page, '运动康复').first().click()
  await heading(page, '运动康复').waitFor()
  // It has no other tag.
  await heading(page, '海边晨练').waitFor()
  await page.goBack()
  await heading(page, '呼吸训练').waitFor()
})
