import { expect, test, vi } from 'vitest'
import { writeStoredInt } from '../../platform/stored'
import { layerStack } from '../../ui/layers/LayerStack'
import { shown } from '../../ui/shown'
import { currentPage, openPage } from '../navigation/navigator'
import { definePage, type Page, PageModel } from '../navigation/Page'
import { logoutToLogin } from '../session'
import { handleIncomingLink } from './incomingLinks'

function notLoaded(name: string) {
  return definePage<void, void>(name, () => new Promise(() => {}))
}

vi.mock(import('../pages'), () => ({ HomePage: notLoaded('HomePage') }) as never)
vi.mock(import('../../account/pages'), async (original) => ({
  ...(await original()),
  LoginPage: notLoaded('LoginPage'),
}))
vi.stubGlobal('document', {})
vi.stubGlobal('location', new URL('https://app.example/'))

class LetterModel extends PageModel {
  override get isBegun() {
    return true
  }
}
const LetterPage = definePage<void, void>('LetterPage', async () => ({
  default: (page) => shown(new LetterModel(page), () => null),
}))

test.each([
  [
    'a link that leads home',
    () => handleIncomingLink('https://app.example/?share_type=147'),
    ['HomePage', 'LetterPage'],
  ],
  ['the logout of who was away for long', logoutToLogin, ['ListPage', 'LetterPage', 'LoginPage']],
])('%s closes nothing that the user has begun', async (_, act, left) => {
  writeStoredInt('USER_ID', 1)
  layerStack.set([])
  for (const name of ['ListPage', 'DetailPage']) openPage(notLoaded(name))
  openPage(LetterPage)
  const letter = currentPage()!
  await vi.waitFor(() => expect(letter.isBegun).toBe(true))
  act()
  expect(layerStack.layers.map((layer) => (layer as Page).definition.name)).toEqual(left)
})
