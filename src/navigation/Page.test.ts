import { beforeEach, expect, test, vi } from 'vitest'
import { ApiResult } from '../api'
import { GivenUp } from '../platform/GivenUp'
import { layerStack } from '../ui/layers/LayerStack'
import { showModalDialog } from '../ui/overlays/overlay'
import { shown } from '../ui/shown'
import { currentPage, makeWay, openPage, popToFirstRoute } from './navigator'
import { definePage, type Page, type PageDefinition, PageModel } from './Page'
import { testPage } from './testPage'

vi.stubGlobal('document', {})

const events: string[] = []

class TestModel extends PageModel {
  override covered() {
    events.push(`${this.page.definition.name} covered`)
  }

  override uncovered() {
    events.push(`${this.page.definition.name} uncovered`)
  }

  override seenAgain() {
    events.push(`${this.page.definition.name} seen again`)
  }
}

const [Home, List, Detail, Other] = ['Home', 'List', 'Detail', 'Other'].map((name) =>
  definePage<void, void>(name, async () => ({ default: (page) => shown(new TestModel(page), () => null) })),
) as [Definition, Definition, Definition, Definition]
type Definition = PageDefinition<void, void>

const open = async (definition: Definition) => {
  openPage(definition)
  await Promise.resolve()
  return currentPage()!
}
const names = () => layerStack.layers.map((layer) => (layer as Page).definition.name)

beforeEach(() => {
  layerStack.set([])
  events.length = 0
})

test('a new page takes the place of the one that is named, whatever lies above it by then', async () => {
  await open(Home)
  const list = await open(List)
  await open(Detail)
  openPage(Other, undefined, { replace: list })
  expect(names()).toEqual(['Home', 'Other', 'Detail'])

  expect(await openPage(List, undefined, { replace: list })).toBeUndefined()
  expect(names()).toEqual(['Home', 'Other', 'Detail'])
})

test('a page closes with its dialogs, but leaves what was opened above it, and the first page always stays', async () => {
  const home = await open(Home)
  const list = await open(List)
  showModalDialog(() => null)
  await open(Detail)
  list.close()
  home.close()
  expect(names()).toEqual(['Home', 'Detail'])
})

test('pages hear when another page covers them and when they are on top again', async () => {
  await open(Home)
  await open(List)
  await open(Detail)
  popToFirstRoute()
  expect(events).toEqual(['Home covered', 'List covered', 'Home uncovered', 'Home seen again'])
})

test('a link closes what is open, but nothing that the user has begun', async () => {
  await open(Home)
  await open(List)
  const detail = await open(Detail)
  await open(Other)
  vi.spyOn(detail, 'isBegun', 'get').mockReturnValue(true)
  makeWay()
  expect(names()).toEqual(['Home', 'Detail'])
})

class SavingModel extends PageModel {
  save(name: string, send: (body: object) => Promise<ApiResult>) {
    return this.sendOnce({ name }, send)
  }
}

test.each([
  ['the same again gets the first answer', 1, '林晓峰', 1],
  ['other data is sent after it', 1, '林小峰', 2],
  ['what was refused is sent again', 0, '林晓峰', 2],
])('who takes the box away while something is saved gets no answer; %s', async (_, code, name, sent) => {
  const model = new SavingModel(testPage())
  const send = vi.fn(async () => new ApiResult({ code }))
  const givenUp = model.save('林晓峰', send)
  layerStack.top!.back()
  const again = model.save(name, send)

  await expect(givenUp).rejects.toThrow(GivenUp)
  expect((await again).code).toBe(code)
  expect(send).toHaveBeenCalledTimes(sent)

  await model.save(name, send)
  expect(send).toHaveBeenCalledTimes(sent + 1)
})
