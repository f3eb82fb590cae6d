import { expect, test } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { config } from '../../platform/config'
import { checkAppUpdateAvailable } from './checkAppUpdateAvailable'

const standIn = serveRequests()
const build = Number(config.buildNumber)

test.each([
  ['2.0.10', 1, true],
  ['1.9.9', build + 1, false],
  [config.version, build + 1, true],
  [config.version, build, false],
  [undefined, build + 1, false],
])('version %s with build %i is an update: %s', async (version, build_no, expected) => {
  await standIn.fail({ kind: 'answer', path: 'user/yygl/upgrade', code: 1, data: { version, build_no } })
  expect(await checkAppUpdateAvailable()).toBe(expected)
})
