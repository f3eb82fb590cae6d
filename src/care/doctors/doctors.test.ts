/*
 * Tests how a consultation may begin and how the list of doctors behaves when it's filtered,
 * searched and left. The list tests drive the model without drawing a page, with serveRequests
 * answering what it asks. They wait until the lists they look at are no longer busy, then compare
 * the model's state with the last request sent.
 */
import { expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { testPage } from '../../navigation/testPage'
import type { DoctorProfile } from '../../session/records/DoctorProfile'
import { type ConsultationType, startOf } from './consultationTypes'
import { DoctorListModel } from './DoctorListModel'

const backEnd = serveRequests()

// The order of the checks shows here: a missing type comes before all else, then a doctor who sees
// nobody, and only then whether the chosen type is offered. The last row leaves tuwen_work out,
// which counts as not offered.
test.each<[ConsultationType | undefined, Partial<DoctorProfile>, string, boolean]>([
  [undefined, { jiezhen: '1', tuwen_work: '1' }, '选择问诊方式', false],
  [1, { jiezhen: '0', tuwen_work: '1' }, '停诊', false],
  [1, { jiezhen: '1', tuwen_work: '1', tel_work: '0' }, '开始问诊', true],
  [2, { jiezhen: '1', tuwen_work: '1', tel_work: '0' }, '电话停诊', false],
  [1, { jiezhen: '1', tel_work: '1' }, '图文停诊', false],
])('a consultation of type %s with %o: %s', (type, doctor, text, canStart) => {
  expect(startOf(doctor, type)).toEqual({ text, canStart })
})

async function openList(serviceType?: number) {
  const model = new DoctorListModel(testPage(serviceType === undefined ? undefined : { serviceType }))
  model.start()
  await settled(model)
  return model
}

/**
 * Tries again until neither the doctors nor a region column is busy. Hospitals, departments,
 * levels and positions aren't waited for, so a test that reads those needs a wait of its own.
 */
const settled = ({ doctors, region }: DoctorListModel) =>
  vi.waitFor(() =>
    expect([doctors, ...region.columns].map(({ viewState }) => viewState)).not.toContain('busy'),
  )

/**
 * The newest request counts, as each list has already sent one when it was opened.
 */
const lastSearch = async () => (await backEnd.requests('user/doctors/select')).at(-1)!.data

test('another province forgets the city that was chosen in the one before', async () => {
  const model = await openList()
  const choose = async (column: number, title: string) => {
    const choice = model.region.columns[column]!.record!.find((one) => one.title === title)!
    const isSettled = model.chooseRegion(column, choice)
    await settled(model)
    return isSettled
  }
  expect(await choose(0, '广东省')).toBe(false)
  expect(await choose(1, '深圳市')).toBe(false)
  expect(await choose(2, '南山区')).toBe(true)
  expect(model.headings.region).toBe('广东省深圳市南山区')
  expect(model.doctors.items.map(({ hospitalModel }) => hospitalModel?.name)).toContain('深圳南山康复医院')

  // A province alone doesn't settle the region: the heading keeps the old one, though the codes
  // have changed already. The empty search then loads with them, which shows that city and
  // district went with the old province.
  await choose(0, '上海市')
  expect(model.headings.region).toBe('广东省深圳市南山区')
  model.search('')
  await settled(model)
  expect(await lastSearch()).toMatchObject({ proviceCode: '310000', cityCode: '', areaCode: '' })
  expect(model.doctors.items).not.toHaveLength(0)
})

test('what was typed but not searched for is dropped; a search shows what it finds, and no failure as an empty list', async () => {
  const model = await openList(1)
  expect(await lastSearch()).toMatchObject({ fuwu: '1', name: '' })
  model.setSearchText('儿科')
  model.leaveSearch()
  expect(model.searchText).toBe('')
  // Fails a single request, so the search ends in an error and the initData further down succeeds
  // with the same filter.
  await backEnd.fail({ path: 'user/doctors/select', kind: 'answer', times: 1 })
  model.showFilter(0)
  model.search('儿科')
  expect(model.openFilter).toBeUndefined()
  await settled(model)
  expect(model.doctors.viewState).toBe('error')
  await model.doctors.initData()
  // The set folds many doctors into their departments. It must equal 儿科 alone, so an empty list
  // fails as well.
  expect(new Set(model.doctors.items.map(({ departmentModel }) => departmentModel?.title))).toEqual(
    new Set(['儿科']),
  )
})

test('the back key closes an open filter before the page', () => {
  const close = vi.fn()
  // The model isn't started, as the back key needs nothing loaded.
  const model = new DoctorListModel(testPage(undefined, close))
  model.showFilter(2)
  model.back()
  expect(model.openFilter).toBeUndefined()
  expect(close).not.toHaveBeenCalled()
  model.back()
  expect(close).toHaveBeenCalledOnce()
})
