import { expect, test, vi } from 'vitest'
import { writeStoredInt } from '../../platform/stored'
import { layerStack } from '../../ui/layers/LayerStack'
import { shown } from '../../ui/shown'
import { currentPage, openPage } from '../navigation/navigator'
import { definePage, PageModel } from '../navigation/Page'
import { handleIncomingLink } from './incomingLinks'

vi.mock(import('../pages'), async () => ({
  HomePage: definePage<{ tab: number }, void>('HomePage', () => new Promise(() => {})),
}))
vi.stubGlobal('document', {})
vi.stubGlobal('location', new URL('https://app.example/'))

test('a link that leads home leaves what the user has begun', async () => {
  writeStoredInt('USER_ID', 1)
  class Letter extends PageModel {
    override get isBegun() {
      return true
    }
  }
  openPage(definePage('LetterPage', async () => ({ default: (page) => shown(new Letter(page), () => null) })))
  const letter = currentPage()!
  await vi.waitFor(() => expect(letter.isBegun).toBe(true))
  handleIncomingLink('https://app.example/?share_type=147')
  expect(layerStack.layers).toHaveLength(2)
  expect(layerStack.has(letter)).toBe(true)
})
