import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { testPage } from '../../navigation/testPage'
import { beginUserSession } from '../../session/session'
import { layerStack } from '../../ui/layers/LayerStack'
import { talkAbout } from '../serviceChat/ServiceChatService'
import { AdviserEvaluationModel } from './AdviserEvaluationModel'

vi.stubGlobal('window', new EventTarget())
vi.stubGlobal('document', new EventTarget())

const backEnd = serveRequests()
const close = vi.fn()

beforeEach(async () => {
  close.mockClear()
  await beginUserSession(await backEnd.token())
  await backEnd.fail({ path: 'csa/csaapp/evaluate', kind: 'answer', code: 1, message: '评价成功' })
})

async function openPage(messageId = 7) {
  const talk = talkAbout('healthAdvice', 802)
  const model = new AdviserEvaluationModel(testPage({ messageId, talk, doctorId: 802 }, close))
  await model.start()
  return model
}

const sent = async () => (await backEnd.requests('csa/csaapp/evaluate')).map(({ data }) => data)
const untouched = { message_id: 7, appraise: 1, score: 5, is_anonymous: 0 }

test.each([
  ['', [], untouched],
  ['   ', ['4', '2'], { ...untouched, tag_id: '2,4' }],
  [' 很好 ', [], { ...untouched, content: ' 很好 ' }],
])('with the text "%s" and the tags %o goes %o', async (text, tags, body) => {
  const model = await openPage()
  model.rating.set({ text })
  for (const tag of tags) model.rating.toggle(tag)
  await model.submit()
  expect(await sent()).toEqual([body])
})

test('who goes on after the phone has closed the app stays anonymous, and of the same opinion', async () => {
  const begun = await openPage()
  begun.rating.set({ text: '等了三天', stars: 2 })
  begun.rating.toggle('4')
  begun.setAnonymous(true)
  Object.assign(document, { hidden: true }).dispatchEvent(new Event('visibilitychange'))
  const model = await openPage()
  layerStack.top!.back()
  await vi.waitFor(() => expect(model.isBegun).toBe(true))
  await model.submit()
  expect(await sent()).toEqual([
    { ...untouched, score: 2, is_anonymous: 1, content: '等了三天', tag_id: '4' },
  ])
})

test('a text of more than 100 characters stays on the page', async () => {
  const model = await openPage()
  model.rating.set({ text: '好'.repeat(101) })
  await model.submit()
  expect(await sent()).toEqual([])
  model.rating.set({ text: '好'.repeat(100), stars: 3 })
  await model.submit()
  expect(await sent()).toHaveLength(1)
  expect(close).not.toHaveBeenCalled()
  // Who doesn't wait until the page closes by itself has rated all the same.
  model.back()
  await vi.waitFor(() => expect(close).toHaveBeenCalledExactlyOnceWith(3))
})

test('stars whose answer was lost are not given twice, nor by who has left the page since', async () => {
  await backEnd.control('DELETE', 'faults')
  await backEnd.otherSide('健康指导', '请给顾问打分')
  const talk = talkAbout('healthAdvice', 802)
  await talk.loadNews({})
  const model = await openPage(Number(talk.messages.at(-1)!.id))
  backEnd.loseAnswer('csaapp/evaluate')
  await model.submit()
  expect(model.accepted).toBeUndefined()
  model.dispose()
  const again = await openPage(model.args.messageId)
  await again.submit()
  expect(again.accepted).toBe(5)
  expect(await sent()).toHaveLength(1)
  expect(talk.messages.at(-1)!.content).toMatchObject({ kind: 'rating', stars: 5 })
})
