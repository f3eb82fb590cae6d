/*
 * Checks the folder rules first on pairs of paths, then on source text, where each way of writing
 * an import has to be found.
 */
import { expect, test } from 'vitest'
import { problemsIn, refusal } from './checkImports.mjs'

test.each([
  ['api/request.ts', 'ui/BaseModel.ts', '"api" lies below "ui"'],
  ['session/session.ts', 'account/pages.ts', '"session" lies below "account"'],
  ['media/generalWeb/GeneralWebModel.ts', 'app/routes.ts', '"media" lies below "app"'],
  [
    'care/chat/ChatModel.ts',
    'media/voice/recordVoice.ts',
    'other areas see only each pages.ts and index.ts of "media"',
  ],
  ['care/chat/ChatModel.ts', 'media/voice/index.ts', undefined],
  ['care/chat/ChatModel.ts', 'care/orders/OrderRecord.ts', undefined],
  ['care/chat/ChatModel.ts', 'ui/BaseModel.ts', undefined],
  ['app/home/homeTabs.ts', 'user/my/MyTab.tsx', undefined],
  ['care/chat/ChatModel.test.ts', 'media/sound/testAudio.ts', undefined],
])('what "%s" imports from "%s"', (importer, imported, problem) => {
  // An exact match: undefined means allowed, so a refusal with another reason fails too.
  expect(refusal(importer, imported)).toBe(problem)
})

test.each([
  "import type { Route } from '../app/routes'",
  "import {\n  navigateTo,\n} from '../app/routes'",
  "import '../app/routes'",
  "export * from '../app/routes'",
  "const load = () => import('../app/routes')",
  "import text from '../app/routes.ts?raw'",
  "new Worker(new URL('../app/routes.ts', import.meta.url))",
])('%s is refused to an area', (line) => {
  expect(problemsIn('care/pages.ts', line)).toEqual([expect.stringContaining('"care" lies below "app"')])
})
