/*
 * Checks that the command for the official tribe opens its page for a positive whole id and
 * otherwise shows a message.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { openPage } from '../../navigation/navigator'
import { testPage } from '../../navigation/testPage'
import { showToast } from '../../ui/overlays/toast'
import { GeneralWebModel } from './GeneralWebModel'

vi.mock(import('../../navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
}))
vi.mock(import('../../ui/overlays/toast'), { spy: true })
vi.stubGlobal('location', new URL('https://app.example/'))

// The tests expect exactly one call, so calls of earlier tests mustn't count.
beforeEach(() => vi.clearAllMocks())

function webPage() {
  const model = new GeneralWebModel(testPage({ url: 'https://app.example/news', title: '' }))
  // A page that isn't current has this command dropped before it runs.
  Object.assign(model.page, { isCurrent: true })
  return model
}

test('a web page leads to the official tribe', () => {
  // The space before 305 is trimmed before the id is checked and made a number.
  webPage().onCommand('tovu://goto/officialtribe', new URLSearchParams({ tribe_id: ' 305' }))
  expect(openPage).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ name: 'TribePage' }), {
    tribeId: 305,
  })
})

// In turn: no id, a zero, a lone space once decoded, and a word.
test.each(['', 'tribe_id=0', 'tribe_id=%20', 'tribe_id=none'])(
  'where "%s" names no official tribe, the user is told so',
  (query) => {
    webPage().onCommand('tovu://goto/officialtribe', new URLSearchParams(query))
    expect(openPage).not.toHaveBeenCalled()
    expect(showToast).toHaveBeenCalledExactlyOnceWith('官方部落未设置，请联系客服')
  },
)
