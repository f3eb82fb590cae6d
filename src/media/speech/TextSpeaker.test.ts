/*
 * Checks what TextSpeaker plays and answers against a faked network, player and alarm tone. A text
 * goes out through the fetch stub and comes back as audio whose content is the text itself;
 * createObjectURL gives it an address, and playing it reads the words back into playing, so what
 * is heard can be compared as plain text. The variables asked, answer, playing and refused start
 * afresh before each test, and a test changes answer or refused to bring about a failure or a
 * delay.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import '../../platform/testCaches'
import { emptyUserShelves } from '../../platform/files/userShelves'
import { pause } from '../../platform/pause'
import { playAlarmTone } from './playAlarmTone'
import { TextSpeaker } from './TextSpeaker'

vi.mock('./playAlarmTone', () => ({ playAlarmTone: vi.fn(async () => {}) }))

/** What the speech service was asked to read, and what it answers. */
let asked: string[]
let answer: (text: string) => Promise<Response>
/** What is heard just now, and the player it comes from. */
let playing: string | undefined
/**
 * Set by the constructor of the Audio stub, so it belongs to the TextSpeaker made last. Tests call
 * its handlers by hand, as the browser would.
 */
let player: { ended: boolean; onpause(): void; onerror(): void }
let refused: boolean

const spoken = (text: string) => new Response(text, { headers: { 'content-type': 'audio/wav' } })

beforeEach(() => {
  vi.mocked(playAlarmTone).mockClear()
  asked = []
  answer = async (text) => spoken(text)
  playing = undefined
  refused = false
  const recordings = new Map<string, Blob>()
  vi.stubGlobal('fetch', async (_: string, request: { body: string }) => {
    const { text } = JSON.parse(request.body)
    // Noted before the answer is awaited, so a test can see a request that is still pending.
    asked.push(text)
    return answer(text)
  })
  vi.spyOn(URL, 'createObjectURL').mockImplementation((blob) => {
    // The map only grows within a test, so its size gives an address not used before: blob:0, then
    // blob:1.
    const address = `blob:${recordings.size}`
    recordings.set(address, blob as Blob)
    return address
  })
  vi.stubGlobal(
    'Audio',
    class {
      src = ''
      ended = false
      onpause() {}
      onerror() {}
      constructor() {
        player = this
      }
      pause() {
        // TextSpeaker pauses before it says a text even when nothing sounds; only a sounding
        // recording reports a pause.
        if (playing) this.onpause()
        playing = undefined
      }
      removeAttribute() {
        this.src = ''
      }
      async play() {
        if (refused) throw new DOMException('no tap yet', 'NotAllowedError')
        this.ended = false
        // Reading the recording takes a moment, so playing changes some time after the call, and
        // tests wait for it with heard.
        playing = await recordings.get(this.src)?.text()
      }
    },
  )
})

const heard = (text: string) => vi.waitFor(() => expect(playing).toBe(text))

function playToTheEnd() {
  // Must come before onpause, whose handler tells spoken from cutOff by it.
  player.ended = true
  player.onpause()
  playing = undefined
}

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})

test('asks for a recording once, and reads a lone digit as its word', async () => {
  const speaker = new TextSpeaker()
  for (const text of ['5', '12', '5']) {
    speaker.speak(text)
    // By the time a text is heard its recording has been kept, so the second 5 needs no request.
    await heard(text === '5' ? '舞' : text)
  }
  expect(asked).toEqual(['舞', '12'])
})

test('what was read to a user is forgotten with their session, and prompts are not', async () => {
  const speaker = new TextSpeaker()
  for (const _ of [1, 2]) {
    // readAloud settles only when the recording is over, so the end has to be played while it's
    // pending; awaiting it first would hang.
    await Promise.all([speaker.readAloud('肺癌病友的一天'), heard('肺癌病友的一天').then(playToTheEnd)])
    await Promise.all([speaker.speak('结束'), heard('结束').then(playToTheEnd)])
    await emptyUserShelves()
  }
  // Emptying the shelves takes the reading away, so the second round asks for it again. The prompt
  // is kept elsewhere and is asked for once.
  expect(asked).toEqual(['肺癌病友的一天', '结束', '肺癌病友的一天'])
})

test.each([
  ['no network', () => Promise.reject(new TypeError('Failed to fetch'))],
  ['an error page', async () => new Response('', { status: 502 })],
  ['an error message', async () => Response.json({ code: 0 })],
])('stays silent on %s, and asks again next time', async (_, failure) => {
  const speaker = new TextSpeaker()
  answer = failure
  expect(await speaker.speak('加油加油')).toBe('silent')
  answer = async (text) => spoken(text)
  // This can only be heard if the failure wasn't kept: a recording is put on the shelf only when
  // there is audio.
  speaker.speak('加油加油')
  await heard('加油加油')
})

test('says nothing after stop, also when the recording comes late', async () => {
  const speaker = new TextSpeaker()
  let arrive = (_: Response) => {}
  answer = () => new Promise((resolve) => (arrive = resolve))
  const speaking = speaker.speak('结束')
  // Until the request has gone out, arrive is still the empty function and would answer nothing.
  await vi.waitFor(() => expect(asked).toEqual(['结束']))
  // Raises the turn, so the text finds its own number outdated when the recording comes, and
  // doesn't play it.
  speaker.stop()
  arrive(spoken('结束'))
  expect(await speaking).toBe('cutOff')
  expect(playing).toBeUndefined()
})

test('a prompt whose moment has passed is silent, and at hand the next time', async () => {
  const speaker = new TextSpeaker()
  // The recording is fetched and kept before isTimely is asked, which is why the second call needs
  // no request.
  expect(await speaker.speak('休息一下', () => false)).toBe('silent')
  speaker.speak('休息一下', () => true)
  await heard('休息一下')
  expect(asked).toEqual(['休息一下'])
})

test.each([
  ['spoken', 'it has played to its end', playToTheEnd],
  ['cutOff', 'a newer text comes', (speaker: TextSpeaker) => speaker.speak('加油加油')],
  ['cutOff', 'it is stopped', (speaker: TextSpeaker) => speaker.stop()],
  ['cutOff', 'a call takes the sound', () => player.onpause()],
  ['silent', 'the recording breaks', () => player.onerror()],
])('answers "%s" when %s', async (end, _, happens) => {
  const speaker = new TextSpeaker()
  const speaking = speaker.speak('结束')
  await heard('结束')
  // Has to happen while the recording sounds, so that it settles this very text. A call leaves
  // ended false, unlike playToTheEnd, and therefore counts as cutOff.
  happens(speaker)
  expect(await speaking).toBe(end)
})

test('answers "silent" when the browser refuses sound', async () => {
  refused = true
  expect(await new TextSpeaker().speak('结束')).toBe('silent')
})

test('an alarm cuts off prompts, gives way only to another alarm, and then leaves the word to prompts again', async () => {
  const speaker = new TextSpeaker()
  const prompt = speaker.speak('加油加油')
  await heard('加油加油')
  const first = speaker.speakAlarm('血氧值过低')
  expect(await prompt).toBe('cutOff')
  // Answered without a request, because speak looks for a running alarm first.
  expect(await speaker.speak('休息一下')).toBe('silent')
  await heard('血氧值过低')

  const second = speaker.speakAlarm('心率过低')
  expect(await first).toBe('cutOff')
  await heard('心率过低')
  // The first alarm has ended by now, but it clears the alarm field only if that still holds its
  // own promise. Otherwise this prompt would cut off the second alarm.
  expect(await speaker.speak('休息一下')).toBe('silent')
  playToTheEnd()
  expect(await second).toBe('spoken')
  speaker.speak('休息一下')
  await heard('休息一下')
})

test('an alarm that was stopped silences no later prompt', async () => {
  const speaker = new TextSpeaker()
  answer = () => new Promise(() => {})
  speaker.speakAlarm('心率过低')
  // The recording never comes, so if stop left the alarm in place, the next prompt would be
  // answered with silence.
  speaker.stop()
  answer = async (text) => spoken(text)
  speaker.speak('加油加油')
  await heard('加油加油')
})

test('an alarm without its recording begins with a tone, and needs none the next time', async () => {
  const speaker = new TextSpeaker()
  for (let alarm = 0; alarm < 2; alarm++) {
    const speaking = speaker.speakAlarm('心率过低')
    await heard('心率过低')
    playToTheEnd()
    expect(await speaking).toBe('spoken')
    // Holds in both rounds: the first finds nothing kept and sounds the tone, the second finds the
    // recording and returns before the tone.
    expect(playAlarmTone).toHaveBeenCalledOnce()
  }
})

test.each([
  ['out of reach', () => Promise.reject(new TypeError('Failed to fetch'))],
  ['slow', () => pause(3100).then(() => spoken('心率过低'))],
])('where the speech service is %s an alarm is a tone, and no words follow it later', async (_, service) => {
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const speaker = new TextSpeaker()
  answer = service
  const speaking = speaker.speakAlarm('心率过低')
  await vi.waitFor(() => expect(asked).toEqual(['心率过低']))
  expect(playAlarmTone).toHaveBeenCalledOnce()
  // An alarm waits 3000 ms for its recording. The slow answer takes 3100 and loses that race.
  await vi.advanceTimersByTimeAsync(3000)
  expect(await speaking).toBe('silent')
  // By now the slow recording has come too, but the alarm no longer waits for it.
  await vi.advanceTimersByTimeAsync(1000)
  expect(playing).toBeUndefined()
})
