import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { openPage } from '../../navigation/navigator'
import { testPage } from '../../navigation/testPage'
import { beginUserSession } from '../../session/session'
import { toasts } from '../../ui/overlays/toast'
import { ReturnShipmentModel } from './ReturnShipmentModel'

vi.mock('../../navigation/navigator')
vi.stubGlobal('document', {})

const standIn = serveRequests()

beforeEach(async () => beginUserSession(await standIn.token()))

test('a parcel is told with company and number', async () => {
  const close = vi.fn()
  const model = new ReturnShipmentModel(testPage({ id: 7 }, close))
  const submit = async () => {
    await model.submit()
    return toasts.current()?.text
  }
  expect(await submit()).toBe('选择快递公司')
  vi.mocked(openPage).mockResolvedValueOnce({ id: 2, title: '京东物流' })
  await model.chooseCompany()
  vi.mocked(openPage).mockResolvedValueOnce(undefined)
  await model.chooseCompany()
  expect(model.form.values.company).toBe('京东物流')
  model.form.set('number', 'JD12345')
  expect(await submit()).toBe('快递单号错误')
  expect(await standIn.requests('veridaza/tuihuan/saveexpress')).toEqual([])

  model.form.set('number', 'JD123456')
  const answer = { path: 'veridaza/tuihuan/saveexpress', kind: 'answer', times: 1 } as const
  await standIn.fail({ ...answer, code: 0, message: '' })
  expect(await submit()).toBe('出错了')
  expect(close).not.toHaveBeenCalled()
  await standIn.fail({ ...answer, code: 1 })
  await submit()
  expect(close).toHaveBeenCalledExactlyOnceWith(true)
  const [, { data }] = (await standIn.requests('veridaza/tuihuan/saveexpress')) as [
    unknown,
    { data: unknown },
  ]
  expect(data).toEqual({ id: 7, company_id: 2, exp_no: 'JD123456' })
})

test('a number that is corrected after a lost answer goes to the shop, though the first one has arrived', async () => {
  const model = new ReturnShipmentModel(testPage({ id: 7 }))
  vi.mocked(openPage).mockResolvedValueOnce({ id: 2, title: '京东物流' })
  await model.chooseCompany()
  await standIn.fail({ path: 'veridaza/tuihuan/saveexpress', kind: 'answer', code: 1 })
  const underWay = [{ id: 7, status: 3 }]
  await standIn.fail({ path: 'veridaza/tuihuan/gettuihuanlist', kind: 'answer', code: 1, data: underWay })
  standIn.loseAnswer('saveexpress')
  for (const number of ['JD123456', 'JD123465']) {
    model.form.set('number', number)
    await model.submit()
  }
  const sent = await standIn.requests('veridaza/tuihuan/saveexpress')
  expect(sent.map(({ data }) => data)).toMatchObject([{ exp_no: 'JD123456' }, { exp_no: 'JD123465' }])
})
