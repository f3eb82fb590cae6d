import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { TextSpeaker } from './TextSpeaker'

/** What the speech service was asked to read, and what it answers. */
let asked: string[]
let answer: (text: string) => Promise<Response>
let playing: string | undefined

const spoken = (text: string) => new Response(text, { headers: { 'content-type': 'audio/wav' } })

beforeEach(() => {
  asked = []
  answer = async (text) => spoken(text)
  playing = undefined
  const kept = new Map<string, Response>()
  const recordings = new Map<string, Blob>()
  vi.stubGlobal('fetch', async (_: string, request: { body: string }) => {
    const { text } = JSON.parse(request.body)
    asked.push(text)
    return answer(text)
  })
  vi.stubGlobal('caches', {
    open: async () => ({
      match: async (key: string) => kept.get(key)?.clone(),
      put: async (key: string, response: Response) => void kept.set(key, response),
    }),
  })
  vi.spyOn(URL, 'createObjectURL').mockImplementation((blob) => {
    const address = `blob:${recordings.size}`
    recordings.set(address, blob as Blob)
    return address
  })
  vi.stubGlobal(
    'Audio',
    class {
      src = ''
      pause() {
        playing = undefined
      }
      removeAttribute() {
        this.src = ''
      }
      async play() {
        playing = await recordings.get(this.src)?.text()
      }
    },
  )
})

afterEach(() => {
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})

test('asks for a recording once, and reads a lone digit as its word', async () => {
  const speaker = new TextSpeaker()
  await speaker.speak('5')
  expect(playing).toBe('舞')
  await speaker.speak('12')
  await speaker.speak('5')
  expect(playing).toBe('舞')
  expect(asked).toEqual(['舞', '12'])
})

test.each([
  ['no network', () => Promise.reject(new TypeError('Failed to fetch'))],
  ['an error page', async () => new Response('', { status: 502 })],
  ['an error message', async () => Response.json({ code: 0 })],
])('stays silent on %s, and asks again next time', async (_, failure) => {
  const speaker = new TextSpeaker()
  answer = failure
  await speaker.speak('加油加油')
  expect(playing).toBeUndefined()
  answer = async (text) => spoken(text)
  await speaker.speak('加油加油')
  expect(playing).toBe('加油加油')
})

test('says nothing after stop, also when the recording comes late', async () => {
  const speaker = new TextSpeaker()
  let arrive = (_: Response) => {}
  answer = () => new Promise((resolve) => (arrive = resolve))
  const speaking = speaker.speak('结束')
  await vi.waitFor(() => expect(asked).toEqual(['结束']))
  speaker.stop()
  arrive(spoken('结束'))
  await speaking
  expect(playing).toBeUndefined()
})
