/*
 * Plays the back end for `PagedListModel` by hand and checks the items, view state and footer that
 * follow. `Numbers` leaves its requests open in `asked`, so a test decides when and in what order
 * they settle, while `run` starts a load and settles it in one go. Tests in which loads overlap
 * start them directly and pick their requests from the end of `asked`. The two about repeated
 * items use lists that answer by themselves.
 */
import { expect, test, vi } from 'vitest'
import { type LoadedPage, PagedListModel } from './PagedListModel'

/** Answers each load when the test says so. */
class Numbers extends PagedListModel<number> {
  /**
   * In order of asking: a refresh of two pages leaves page 2 at `at(-1)` and page 1 at `at(-2)`.
   */
  readonly asked: { page: number; answer: (page: LoadedPage<number>) => void; fail: () => void }[] = []

  protected loadPage(page: number) {
    return new Promise<LoadedPage<number>>((answer, reject) => {
      this.asked.push({ page, answer, fail: () => reject(new Error('no network')) })
    })
  }

  /** Runs a load whose answer is a page of so many items, or a failure. */
  async run(load: 'initData' | 'refresh' | 'loadMore', count?: number) {
    // The model calls `loadPage` before its first `await`, so the request is in `asked` by the
    // next line. A `loadMore` that returns early adds none, and an old request would be picked
    // instead.
    const done = this[load]()
    const { page, answer, fail } = this.asked.at(-1)!
    // No count means failure, 0 an empty page. Page 2 holds 200, 201 and so on; plain numbers have
    // no key, so the model wouldn't hide a page that was added twice.
    if (count === undefined) fail()
    else answer(Array.from({ length: count }, (_, at) => page * 100 + at))
    await done
    return page
  }
}

test('a list goes on while its pages are full', async () => {
  const list = new Numbers()
  await list.run('initData', 10)
  expect(list).toMatchObject({ viewState: 'idle', footer: 'idle' })
  expect(await list.run('loadMore', 10)).toBe(2)
  expect(await list.run('loadMore', 0)).toBe(3)
  expect(list).toMatchObject({ currentPage: 2, footer: 'noMore' })
  expect(list.items).toHaveLength(20)
})

test('after a failure the same page is asked for again', async () => {
  const list = new Numbers()
  await list.run('initData', 10)
  await list.run('loadMore')
  expect(list).toMatchObject({ viewState: 'idle', footer: 'failed' })
  expect(await list.run('loadMore', 3)).toBe(2)
  expect(list.items).toHaveLength(13)
})

test('a failed refresh keeps the items and their place', async () => {
  const list = new Numbers()
  await list.run('initData', 10)
  await list.run('loadMore', 10)
  await list.run('refresh')
  expect(list.viewState).toBe('error')
  expect(list.items).toHaveLength(20)
  // The failure left `currentPage` at 2, so page 3 follows, and 30 different numbers show that no
  // page was repeated.
  expect(await list.run('loadMore', 10)).toBe(3)
  expect(new Set(list.items).size).toBe(30)
})

test('who is back on an empty list goes on reading that, also without a network, until something has come', async () => {
  const list = new Numbers()
  await list.run('initData', 0)
  const comeBack = async (act: 'fail' | 'answer') => {
    const back = list.comeIntoView(true)
    expect(list.viewState).toBe('empty')
    list.asked.at(-1)![act]([1])
    await back
  }
  // A failed quiet refresh marks the list as out of date again; otherwise the second return would
  // ask for nothing.
  await comeBack('fail')
  expect(list.viewState).toBe('empty')
  await comeBack('answer')
  expect(list).toMatchObject({ viewState: 'idle', items: [1] })
})

test('a refresh of all that is shown goes on behind it', async () => {
  const list = new Numbers()
  await list.run('initData', 10)
  await list.run('loadMore', 10)
  const refreshed = list.refresh(list.currentPage)
  // Page 2 is answered first, but `Promise.all` keeps the order of asking.
  list.asked.at(-1)!.answer([11, 12, 13, 14, 15, 16, 17, 18, 19, 20])
  list.asked.at(-2)!.answer([1, 2, 3, 4, 5, 6, 7, 8, 9, 10])
  await refreshed
  expect(list.items).toEqual([1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20])
  expect(await list.run('loadMore', 3)).toBe(3)
})

test('an answer older than the last refresh is dropped', async () => {
  const list = new Numbers()
  await list.run('initData', 10)
  const older = list.loadMore()
  const late = list.asked.at(-1)!
  await list.run('refresh', 10)
  // The refresh has raised `loads` from 2 to 3, so this answer touches neither items nor footer.
  late.answer([1, 2, 3])
  await older
  expect(list.items).toHaveLength(10)
  expect(list.footer).toBe('idle')
})

test('scrolling on does not cut off a refresh', async () => {
  const list = new Numbers()
  await list.run('initData', 10)
  const refreshed = list.refresh()
  // Returns at once because the refresh has set the footer to `loading`; `at(-1)` is still the
  // refresh's own request.
  await list.loadMore()
  list.asked.at(-1)!.answer([1, 2])
  await refreshed
  expect(list).toMatchObject({ items: [1, 2], footer: 'noMore' })
})

test('a list that says it is complete asks for no second page', async () => {
  const list = new Numbers()
  const load = list.initData()
  // The flag ends the list here, whatever the number of items.
  list.asked[0]!.answer({ items: Array.from({ length: 12 }, (_, at) => at), complete: true })
  await load
  await list.loadMore()
  expect(list.asked).toHaveLength(1)
})

test('an empty page ends a list even if the back end has counted more', async () => {
  const list = new Numbers()
  const load = list.initData()
  list.asked[0]!.answer({ items: [1, 2], complete: false })
  await load
  const more = list.loadMore()
  list.asked[1]!.answer({ items: [], complete: false })
  await more
  expect(list).toMatchObject({ items: [1, 2], footer: 'noMore' })
})

test('a change that comes while the list loads is not undone by the older answer', async () => {
  const list = new Numbers()
  await list.run('initData', 10)
  const older = list.refresh()
  // Taking out 103 starts a second refresh, so `at(-2)` is now the older request and `at(-1)` the
  // one that counts.
  list.changeItems((item) => (item === 103 ? undefined : item))
  expect(list.items).toHaveLength(9)
  list.asked.at(-2)!.answer([103])
  await older
  expect(list.items).toHaveLength(9)
  list.asked.at(-1)!.answer([100, 101])
  await vi.waitFor(() => expect(list.items).toEqual([100, 101]))
})

test('when its last item has gone, the list asks whether there are others', async () => {
  const list = new Numbers()
  await list.run('initData', 1)
  list.changeItems(() => undefined)
  expect(list.viewState).toBe('busy')
  list.asked.at(-1)!.answer([])
  await vi.waitFor(() => expect(list.viewState).toBe('empty'))
})

test.each([
  ['id', 0],
  ['order_no', ''],
])('what the next page holds once more is listed once, by its %s', async (name, none) => {
  const named = (from: number) => Array.from({ length: 10 }, (_, at) => ({ [name]: from + at }))
  // 0 and '' count as no key, so such items are never taken for twins. Page 1 gives 11 items, page
  // 2 nothing new, and page 3 loses its 10 but adds 11 to 19 and the keyless one, which makes 21.
  const pages = [[...named(1), { [name]: none }], named(1), [...named(10), { [name]: none }]]
  class Items extends PagedListModel<object> {
    protected loadPage = async (page: number) => pages[page - 1]!
  }
  const list = new Items()
  await list.initData()
  await list.loadMore()
  expect(list).toMatchObject({ currentPage: 2, items: { length: 11 } })
  await list.loadMore()
  expect(list.items).toHaveLength(21)
  await list.refresh(3)
  expect(list.items).toHaveLength(21)
})

test('a back end that sends the same page for ever is asked a few times only', async () => {
  const loadPage = vi.fn(async () => Array.from({ length: 10 }, (_, at) => ({ id: at + 1 })))
  class Repeated extends PagedListModel<object> {
    protected loadPage = loadPage
  }
  const list = new Repeated()
  await list.initData()
  // The fourth page without news exceeds `MOST_REPETITIONS`, which is 3, and ends the list: five
  // requests with the first load, after which the other 16 calls return at once.
  for (let times = 0; times < 20; times++) await list.loadMore()
  expect(list).toMatchObject({ footer: 'noMore', items: { length: 10 } })
  expect(loadPage.mock.calls.length).toBeLessThan(8)
})
