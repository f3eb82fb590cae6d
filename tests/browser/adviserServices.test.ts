import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { account, button, heading, openService, payInWindow, returnToApp, serveApp } from './harness'

const app = serveApp()

/** Opens the chat of a service whose adviser does only what they're told here. */
async function open(service: string) {
  await app.standIn('POST', 'reset')
  await app.standIn('PUT', 'room/alone', { actAlone: false })
  const { page } = await app.open(account)
  await openService(page, service)
  const adviser = async (act: string, text?: string) => {
    await app.otherSide(service, act, text)
    await returnToApp(page)
  }
  return { page, adviser }
}

async function say(page: Page, text: string) {
  await page.getByPlaceholder('请输入消息内容').fill(text)
  await button(page, '发送').click()
  await page.getByText(text).waitFor()
}

test('health guidance is used and left, then bought again from its chat, reviewed, used and left with a refund', async () => {
  const { page, adviser } = await open('健康指导')
  await say(page, '最近晚上咳嗽多了')
  await adviser('回复', '请把训练放到上午')
  await page.getByText('请把训练放到上午').waitFor()

  await button(page, '退出服务').click()
  await button(page, '退出服务，不退款').click()
  await button(page, '仍旧退出').click()
  await button(page, '开通咨询服务').click()
  await button(page, '去购买服务').click()
  await heading(page, '健康咨询服务').waitFor()
  await button(page, '立即购买').click()
  await button(page, '确定支付').click()
  await page.getByRole('checkbox').check()
  await button(page, '同意并购买').click()
  await payInWindow(page, () => button(page, '确认支付').click())
  for (const title of ['顾问服务订单', '健康咨询服务']) {
    await heading(page, title).waitFor()
    await page.goBack()
  }

  await page.getByText('顾问审核倒计时: ').waitFor()
  await adviser('开通')
  await say(page, '谢谢')
  await button(page, '退出服务').click()
  await button(page, '退出服务并退款').click()
  await button(page, '仍旧退出').click()
  // It still tells why it can't be used.
  await page.getByRole('button', { name: '退出服务', disabled: true }).dispatchEvent('click')
  await page.getByText('终止服务进行中，无法再次申请').waitFor()
  await adviser('同意退款')
  await button(page, '开通咨询服务').waitFor()
})

test('a report is answered by an adviser, and a reading whose time runs out is given back', async () => {
  const { page, adviser } = await open('报告解读')
  const sendReport = async (left: number) => {
    await button(page, `报告解读（剩余次数${left}）`).click()
    await button(page, '同意并使用').click()
    await page.getByRole('button', { name: '测试报告' }).first().click()
    await page.getByText('所有指标').first().click()
    await button(page, '选择').click()
    await page.getByText('应答倒计时').waitFor()
  }
  await sendReport(3)
  await adviser('回复', '第一秒呼气量有进步')
  await page.getByText('本次服务将在').waitFor()
  await say(page, '还需要复查吗')
  await adviser('结束')

  await sendReport(2)
  await adviser('超时')
  await page.getByText('此咨询已过期，顾问未在规定时间内应答，次数已返还').waitFor()
  await button(page, '报告解读（剩余次数2）').waitFor()
  expect(await app.standIn('GET', 'requests?path=csa/csaapp/saveservice')).toHaveLength(2)
})
