import { expect, test, vi } from 'vitest'
import { copyText } from '../../ui/copyText'
import { invitationLinkRule } from './commands'

vi.mock(import('../../ui/copyText'), () => ({ copyText: vi.fn() }))

test.each([
  ['tovu://webview/close', { closed: 1 }],
  ['tovu://webview/close?by=button', {}],
  ['tovu://webview/closed', {}],
  ['tovu://copy/content?content=OM%2010001', { copied: 'OM 10001' }],
  ['tovu://copy/content?content', { copied: '' }],
  ['tovu://copy/content?text=OM10001', {}],
  ['tovu://share/invitation?content=OM10001', {}],
  ['tovu://goto/home', {}],
])(
  'the invitation answers %s with %o',
  (address, { closed = 0, copied }: { closed?: number; copied?: string }) => {
    vi.mocked(copyText).mockClear()
    const close = vi.fn()
    const [command = '', query] = address.split('?')
    invitationLinkRule({ close }, command, new URLSearchParams(query))
    expect(close).toHaveBeenCalledTimes(closed)
    expect(vi.mocked(copyText).mock.calls).toEqual(copied === undefined ? [] : [[copied]])
  },
)
