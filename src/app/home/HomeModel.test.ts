import { expect, test, vi } from 'vitest'
import { testPage } from '../../navigation/testPage'
import { HomeModel } from './HomeModel'

const links = vi.hoisted(() => ({ loads: 0, startLinkListening: vi.fn(), announceNews: vi.fn() }))
vi.mock('../links', () => {
  if (++links.loads === 1) throw new Error('Failed to fetch dynamically imported module')
  return links
})
vi.mock(import('./homeTabs'), () => ({
  homeTabs: [{ text: '', topColour: '', load: () => Promise.reject() }],
}))
vi.mock(import('../../platform/painted'), () => ({ painted: async () => {} }))
vi.stubGlobal('document', new EventTarget())

test('the link that led to the app is followed once, also where its files arrive only at the second try', async () => {
  const model = new HomeModel(testPage({ tab: 0 }))
  model.start()
  await vi.waitFor(() => expect(links.loads).toBe(1))

  model.selectTab(0)
  await vi.waitFor(() => expect(links.announceNews).toHaveBeenCalledTimes(1))
  model.selectTab(0)
  document.dispatchEvent(new Event('visibilitychange'))
  await vi.waitFor(() => expect(links.announceNews).toHaveBeenCalledTimes(2))
  expect(links.startLinkListening).toHaveBeenCalledOnce()
  model.dispose()
})
