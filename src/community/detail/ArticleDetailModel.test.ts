/*
 * Drives the model of an article's page against a simulated back end, with speech and the picture
 * viewer mocked. Each test opens an article and waits until it's no longer busy; the author is
 * asked for in a request of their own, which some tests wait for separately. Held answers let a
 * test act while a refresh is under way, and promises that it settles itself decide when a reading
 * ends.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { fullImageUrl } from '../../api/imageUrl'
import { readAloud, stopSpeaking } from '../../media/speech'
import { testPage } from '../../navigation/testPage'
import { beginUserSession } from '../../session/session'
import { showImages } from '../../ui/images/showImages'
import { toasts } from '../../ui/overlays/toast'
import { toggleFollow } from '../content/actions'
import { CommunityContent } from '../content/CommunityContent'
import { ArticleDetailModel } from './ArticleDetailModel'

vi.mock(import('../../media/speech'), async (original) => ({
  ...(await original()),
  readAloud: vi.fn(),
  stopSpeaking: vi.fn(),
}))
vi.mock(import('../../ui/images/showImages'), () => ({ showImages: vi.fn() }))

// Lets code add listeners to `document`, with no DOM behind it.
vi.stubGlobal('document', new EventTarget())
const standIn = serveRequests()

beforeEach(async () => {
  // Several tests count calls exactly, so those of the test before must not remain.
  vi.clearAllMocks()
  await beginUserSession(await standIn.token())
})

async function openArticle(id = 2001) {
  const model = new ArticleDetailModel(testPage({ id }))
  model.start()
  await vi.waitFor(() => expect(model.viewState).not.toBe('busy'))
  return model
}

/**
 * Counts the requests since the test began, not just new ones: 2 means the opening and one reload.
 */
const authorKnown = (times: number) =>
  vi.waitFor(async () => expect(await standIn.requests('social/home/user-detail')).toHaveLength(times))

// The author is then made up from the article's own `user`, and the failure doesn't show in
// `viewState`.
test('an article whose author cannot be asked for is there all the same, with what it says of them', async () => {
  await standIn.fail({ kind: 'unreadable', path: 'social/home/user-detail' })
  const { author, content, viewState } = await openArticle()
  expect(viewState).toBe('idle')
  expect(author).toMatchObject({ nickname: content?.user.nickname, cRole: '2', roleSub: 0 })
})

test('after a comment the article loads no more than once, for each time counts as a view', async () => {
  const model = await openArticle()
  await authorKnown(1)
  model.comments.setText('谢谢')
  await model.comments.send()
  await authorKnown(2)
  // One load for opening the article and one after the comment.
  expect(await standIn.requests('social/content/wzmx')).toHaveLength(2)
})

test('a late answer undoes neither praise nor a follow', async () => {
  const model = await openArticle()
  await authorKnown(1)
  // Taken before the praise, so the held answer will still say that the item isn't praised. Taken
  // later, it would agree with the praise and prove nothing.
  const data = CommunityContent.toJson(model.content!)
  const letContentGo = standIn.holdAnswer('social/content/wzmx')
  await standIn.fail({ kind: 'answer', path: 'social/content/wzmx', code: 1, data, times: 1 })
  const refreshed = model.refresh()
  await model.praise()
  letContentGo()
  expect(await refreshed).toBe(true)
  expect(model.content).toMatchObject({ ispraise: 1, isfocus: 0 })

  const { author } = model
  const letAuthorGo = standIn.holdAnswer('social/home/user-detail')
  // The same for the follow: the article has loaded by then, and only the answer about the author
  // is late, still saying 0.
  await standIn.fail({ kind: 'answer', path: 'social/home/user-detail', code: 1, data: { is_focus: 0 } })
  await model.refresh()
  await toggleFollow(Number(model.content?.user.id), false)
  await letAuthorGo()
  // Another object shows that the refresh did replace the author, so the follow didn't last merely
  // because nothing came in.
  expect(model.author).not.toBe(author)
  expect(model.content).toMatchObject({ ispraise: 1, isfocus: 1 })
})

// Where a picture occurs twice, the last place counts: 2 rather than 0. One that isn't in the list
// starts the viewer at 0, and an empty list doesn't open it.
test.each([
  [['a.png', 'b.png', 'a.png'], 2],
  [['b.png', 'c.png'], 0],
  [[], undefined],
])('a picture of the text among %j is shown as number %s', async (imgList, start) => {
  const model = await openArticle()
  model.content = { ...model.content!, imgList }
  model.openPicture(fullImageUrl('a.png'))
  expect(vi.mocked(showImages).mock.calls).toEqual(start === undefined ? [] : [[{ images: imgList, start }]])
})

test('what is read aloud is title and text, until it ends, is stopped, or the page is left', async () => {
  const model = await openArticle()
  // Collects one resolver for each reading, so `ends[1]` settles the second even after a third has
  // begun.
  const ends: ((end: 'spoken' | 'cutOff' | 'silent') => void)[] = []
  vi.mocked(readAloud).mockImplementation(() => new Promise((end) => ends.push(end)))
  // Without a title "无题" is read, and without `fulltext` the intro, stripped of its elements.
  model.content = { ...model.content!, title: '', fulltext: undefined, introtext: '<p>慢慢<b>呼气</b></p>' }

  model.readAloud()
  expect(readAloud).toHaveBeenLastCalledWith('无题。 慢慢呼气')
  ends[0]!('spoken')
  await vi.waitFor(() => expect(model.reading.isReading).toBe(false))
  // The reading has ended by itself, so covering the page has nothing to stop.
  model.covered()
  expect(stopSpeaking).not.toHaveBeenCalled()

  // The first recording may still be on its way when the second is asked for.
  model.readAloud()
  model.reading.stop()
  model.readAloud()
  ends[1]!('cutOff')
  // Gives whatever awaits the stopped reading a turn. Its late end must not pass for the end of
  // the one that has replaced it.
  await Promise.resolve()
  expect(model.reading.isReading).toBe(true)

  ends[2]!('silent')
  await vi.waitFor(() => expect(toasts.current()?.text).toBe('朗读失败，请稍后重试'))
  model.readAloud()
  model.dispose()
  // Once for `stop()` and once for `dispose()` during a reading; readings that ended by themselves
  // add none.
  expect(stopSpeaking).toHaveBeenCalledTimes(2)
})

test('a video of the text, another one and the voice that reads aloud fall silent for each other', async () => {
  const model = await openArticle()
  const [first, second] = [{ pause: vi.fn() }, { pause: vi.fn() }]
  // Never settles, so a reading can end here only because something else is heard.
  vi.mocked(readAloud).mockReturnValue(new Promise(() => {}))
  model.readAloud()
  model.hear(first)
  expect(model.reading.isReading).toBe(false)
  model.hear(second)
  expect(first.pause).toHaveBeenCalledOnce()
  model.readAloud()
  expect(second.pause).toHaveBeenCalledOnce()
  expect(model.reading.isReading).toBe(true)
})
