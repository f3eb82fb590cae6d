import { expect, test } from 'vitest'
import { ApiResult, recordOf, recordsOf, responseDataList } from './ApiResult'
import { integer, record } from './read'

test.each([
  [{ code: 1 }, true],
  [{ code: '1' }, true],
  [{ message: '好' }, true],
  [{ code: 'none' }, true],
  [{ code: 0, message: '失败' }, false],
  [{ code: 401 }, false],
])('%j is a success: %s', (answer, ok) => {
  expect(new ApiResult(answer).ok).toBe(ok)
})

test.each([
  [{ data: [] }, true],
  [{ data: {} }, true],
  [{ data: '  ' }, true],
  [{}, true],
  [{ data: 0 }, false],
  [{ data: [0] }, false],
])('%j is empty: %s', (answer, isEmpty) => {
  expect(new ApiResult(answer).isEmpty).toBe(isEmpty)
})

test('a page of a list tells its place and its items', () => {
  const result = new ApiResult({
    data: { total: 35, per_page: 10, current_page: 2, last_page: 4, data: [{ id: 1 }, { id: 2 }] },
  })
  expect(result.page).toEqual({ total: 35, per_page: 10, current_page: 2, last_page: 4 })
  expect(responseDataList(result)).toEqual([{ id: 1 }, { id: 2 }])
  expect(responseDataList(new ApiResult({ data: { data: 'none' } }))).toEqual([])
})

test('a record that cannot be read costs the list only itself; one refused or unreadable is a failure, not empty', () => {
  const Item = record({ id: integer })
  const data = [{ id: 7 }, null, 'none', { id: 'odd' }, { id: 8 }]
  expect(recordsOf(new ApiResult({ code: 1, data: { data } }), Item)).toEqual([{ id: 7 }, { id: 8 }])
  expect(recordsOf(new ApiResult({ data: { list: data } }), Item)).toHaveLength(2)
  expect(() => recordsOf(new ApiResult({ code: 0, message: '服务繁忙' }), Item)).toThrow('服务繁忙')
  expect(() => recordsOf(new ApiResult({ data: [{ id: 'odd' }] }), Item)).toThrow('"id" is not an integer')
  for (const data of [7, 'none', [null], { data: 'none' }]) {
    expect(() => recordsOf(new ApiResult({ data }), Item)).toThrow()
  }
  for (const data of [[], {}, '', null, { data: null }, { total: 0 }]) {
    expect(recordsOf(new ApiResult({ data }), Item)).toEqual([])
  }
})

test('a reply about one record that holds nothing is a failure, not a record without anything', () => {
  const Item = record({ id: integer })
  expect(recordOf(new ApiResult({ data: { id: 7 } }), Item)).toEqual({ id: 7 })
  for (const data of [{}, [], '', null]) expect(() => recordOf(new ApiResult({ data }), Item)).toThrow()
})
