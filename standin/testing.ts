import { beforeEach, vi } from 'vitest'
import { createStandIn } from './app'
import type { Fault } from './faults'
import { playOtherSide } from './playOtherSide'
import type { SeenRequest } from './state'

/** Lets the app's requests reach a stand-in back end of this test file, which starts afresh for every test. */
export function serveRequests() {
  const standIn = createStandIn({ print: () => {} })

  async function control<T = unknown>(method: string, path: string, body?: unknown): Promise<T> {
    const response = await standIn.request(`/standin/${path}`, {
      method,
      headers: { 'content-type': 'application/json' },
      body: body === undefined ? undefined : JSON.stringify(body),
    })
    return response.json() as Promise<T>
  }

  beforeEach(async () => {
    await control('POST', 'reset')
    vi.stubGlobal('location', { origin: 'http://localhost', href: 'http://localhost/' })
    // Any file passes for a picture.
    vi.stubGlobal('createImageBitmap', async () => ({ close() {} }))
    vi.stubGlobal(
      'fetch',
      vi.fn((address: URL, options: RequestInit) => standIn.fetch(new Request(address, options))),
    )
  })

  return {
    control,
    /** A new session's token. */
    token: async (phone = '13800000000') =>
      (await control<{ token: string }>('POST', `session/${phone}`)).token,
    /** See `playOtherSide`. */
    otherSide: (about: string, act: string, text?: string) => playOtherSide(control, about, act, text),
    fail: (fault: Partial<Fault>) => control('POST', 'faults', fault),
    /** The next request of this path is carried out, but its answer gets lost on the way. */
    loseAnswer(path: string) {
      const request = fetch
      vi.stubGlobal('fetch', async (address: URL, options: RequestInit) => {
        const answer = await request(address, options)
        if (!address.pathname.endsWith(path)) return answer
        vi.stubGlobal('fetch', request)
        throw new TypeError('connection lost')
      })
    },
    smsCode: async (phone: string) => (await control<{ code: string }>('GET', `sms/${phone}`)).code,
    requests: (path: string) => control<SeenRequest[]>('GET', `requests?path=${path}`),
  }
}
