import { expect, test } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { UserContentModel } from './UserContentModel'

const backEnd = serveRequests()

test('an item that cannot be read does not end the list', async () => {
  const items = [{ id: 'odd' }, ...Array.from({ length: 9 }, (_, at) => ({ id: at + 1 }))]
  await backEnd.fail({
    path: 'social/content/getcontentlist',
    kind: 'answer',
    code: 1,
    data: { data: items },
  })
  const list = new UserContentModel({ userId: 701, states: [1, 6], types: [1, 2], isForAuthor: true })
  await list.initData()
  expect(list.items).toHaveLength(9)
  expect(list.footer).toBe('idle')
  expect((await backEnd.requests('social/content/getcontentlist')).map(({ data }) => data)).toEqual([
    { uid: 701, state: '1,6', type: '1,2', page: 1, per_page: 10, isme: 1 },
  ])
})
