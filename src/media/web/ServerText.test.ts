import { expect, test, vi } from 'vitest'
import { apiFailureResponse } from '../../api'
import { showToast } from '../../ui/overlays/toast'
import { ServerText } from './ServerText'

vi.mock(import('../../ui/overlays/toast'), { spy: true })

test.each([
  ['the reason of a refusal is told', apiFailureResponse('条款已下架'), [['条款已下架']]],
  ['a missing network only shows on the page', apiFailureResponse('网络错误', 'connectionError'), []],
])('%s', async (_, answer, toasts) => {
  vi.mocked(showToast).mockClear()
  const text = new ServerText(async () => answer)
  await text.load()
  expect(text.viewState).toBe('error')
  expect(vi.mocked(showToast).mock.calls).toEqual(toasts)
})
