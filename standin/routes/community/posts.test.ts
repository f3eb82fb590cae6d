/*
 * Logs in, asks for the articles of author 803 and expects each of them to carry tribe 303.
 */
import { expect, test } from 'vitest'
import { apiGet, recordsOf } from '../../../src/api'
import { beginSession } from '../../../src/api/identity'
import { CommunityContent } from '../../../src/community/content/CommunityContent'
import { serveRequests } from '../../testing'

const standIn = serveRequests()

test('what a doctor has written leads to their tribe, even if it was written elsewhere', async () => {
  beginSession(await standIn.token())
  const query = { uid: 803, state: '1', type: '1', per_page: 100 }
  const articles = recordsOf(await apiGet('social/content/getcontentlist', query), CommunityContent)
  // An empty list gives an empty set and fails too, so this can't pass without articles.
  expect(new Set(articles.map(({ tribe_id }) => tribe_id))).toEqual(new Set([303]))
})
