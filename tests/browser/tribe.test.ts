import { test } from 'vitest'
import { account, button, openService, serveApp } from './harness'

const app = serveApp()

test('a tribe is found and joined, read, liked, booked and written in, and left', async () => {
  const { page } = await app.open(account)
  await app.standIn('PUT', 'room/alone', { actAlone: false })
  const tab = (name: string) => page.getByRole('tabpanel', { name })
  const clinic = (name: string) =>
    tab(name)
      .locator('div', { has: button(page, '周末义诊：看懂您的报告') })
      .last()

  await openService(page, '福利中心')
  await page.getByRole('button', { name: '加入一个部落' }).click()
  await button(page, '搜索').click()
  await page.getByPlaceholder('输入搜索的内容').fill('肺康复')
  await page.keyboard.press('Enter')
  await page.getByText('查看部落').click()
  await button(page, '加入到TA的部落').click()

  await clinic('全部').getByRole('button', { name: '预约', exact: true }).click()
  await page.getByText('预约成功').waitFor()
  await page.getByRole('tab', { name: '公告' }).click()
  await clinic('公告').getByRole('button', { name: '已预约' }).waitFor()

  await page.getByRole('tab', { name: '全部' }).click()
  const article = tab('全部').getByRole('article').filter({ hasText: '报告看不懂？' })
  await article.getByRole('button', { name: '点赞' }).click()
  await article.getByRole('button', { name: '已赞' }).waitFor()

  await button(page, '发动态').click()
  await button(page, '写文章').click()
  await page.getByRole('textbox', { name: '请输入标题' }).fill('大家好')
  await page
    .getByRole('textbox', { name: '请输入内容' })
    .fill('刚刚加入，请多关照。每天练两次呼吸，已经坚持了一周。')
  await button(page, '发布').click()
  await page.getByText('内容已经提交审核').waitFor()
  await app.otherSide('大家好', '通过')
  await page.goBack()
  await tab('全部').getByRole('heading', { name: '大家好' }).waitFor()

  await button(page, '退出').click()
  await button(page, '确定').click()
  await button(page, '加入到TA的部落').waitFor()
  // Who may only read still sees what they liked.
  await page.getByRole('article').filter({ hasText: '报告看不懂？' }).getByText('已赞').waitFor()
})
