import 'fake-indexeddb/auto'
import '../../platform/testLocks'
import { expect, test, vi } from 'vitest'
import { layerStack } from '../../ui/layers/LayerStack'
import { textOnTop } from '../../ui/layers/testText'
import { toasts } from '../../ui/overlays/toast'
import { checkHaveCacheAndShowDialog } from './checkHaveCacheAndShowDialog'
import { whileClaimed } from './claims'
import { showSaveCacheTrainDataDialog } from './showSaveCacheTrainDataDialog'
import { unsentResult, unsentResults } from './UnsentResults'

test('a result is said to be kept only once it is', async () => {
  const answered = showSaveCacheTrainDataDialog([unsentResult('CacheTypePCF', 1, {})], '咳嗽峰流速')
  expect(layerStack.layers).toEqual([])
  await vi.waitFor(() => expect(layerStack.top).toBeDefined())
  expect(await unsentResults.of(1)).toHaveLength(1)
  expect(textOnTop()).toContain('由于网络问题咳嗽峰流速数据暂时保存到本地，下次训练会检查上传。')

  layerStack.top!.back()
  expect(layerStack.layers).toHaveLength(1)
  layerStack.set([])
  expect(await answered).toBe(false)
})

test.each([
  ['QuotaExceededError', '可用内存过小,清理内存后使用'],
  ['UnknownError', '数据错误，缓存失败'],
])('a phone that answers %s is not said to have kept anything', async (name, text) => {
  vi.spyOn(unsentResults, 'keep').mockRejectedValueOnce(new DOMException('', name))
  expect(await showSaveCacheTrainDataDialog([unsentResult('CacheTypePCF', 2, {})])).toBeUndefined()
  expect(toasts.current()?.text).toBe(text)
  expect(layerStack.layers).toEqual([])
})

test('the upload is offered with the time of the first type asked for', async () => {
  const time = new Date(2026, 2, 9, 8, 5).getTime()
  await unsentResults.keep({ ...unsentResult('CacheTypeTrain', 3, {}), time })
  await unsentResults.keep(unsentResult('CacheTypeTestIn', 3, {}))

  expect(await checkHaveCacheAndShowDialog(3, ['CacheTypePCF'])).toBe(false)
  expect(await checkHaveCacheAndShowDialog(4, ['CacheTypeTrain'])).toBe(false)
  expect(layerStack.layers).toEqual([])

  const types = ['CacheTypePCF', 'CacheTypeTrain', 'CacheTypeTestIn'] as const
  expect(await checkHaveCacheAndShowDialog(3, types)).toBe(true)
  expect(textOnTop()).toContain('2026-03-09 08:05 的训练数据由于网络问题未保存成功，是否上传数据？')
  layerStack.set([])
})

test('what the back end refused is not offered again', async () => {
  await unsentResults.keep(unsentResult('CacheTypeTrain', 6, {}))
  for (const kept of await unsentResults.of(6)) await unsentResults.setAside(kept)
  expect(await checkHaveCacheAndShowDialog(6, ['CacheTypeTrain'])).toBe(false)
})

test('what is just being sent is not offered', async () => {
  const result = unsentResult('CacheTypeTrain', 5, {})
  await unsentResults.keep(result)
  const offered = await whileClaimed(result.id, () => checkHaveCacheAndShowDialog(5, ['CacheTypeTrain']))
  expect(offered).toBe(false)
})
