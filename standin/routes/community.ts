/*
 * Answers complaints on two paths under one rule: a reason in why or content is enough.
 */
import type { Api } from '../api'
import { text } from '../fields'
import { fail, ok } from '../reply'

/** What users write for each other. */
export function communityRoutes({ post }: Api): void {
  for (const path of ['social/content/complaint', 'social/pinglun/complaint']) {
    post(path, ({ data }) => (text(data.why) || text(data.content) ? ok() : fail('举报原因请描述')))
  }
}
