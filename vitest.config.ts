import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { defineConfig } from 'vitest/config'
// For the settings that go with the stand-in back end.
import './scripts/prepare.mjs'

const folders = ['src', 'standin', 'scripts']
/** What replaces modules, functions or the clock has them for itself. The other files share what they load: that takes longest. */
const alone = folders
  .flatMap((folder) =>
    readdirSync(folder, { recursive: true, encoding: 'utf8' }).map((file) => join(folder, file)),
  )
  .filter((file) => file.endsWith('.test.ts') && /\bvi\./.test(readFileSync(file, 'utf8')))

export default defineConfig({
  test: {
    // It ends what nobody waits for any more, in the app as in tests.
    onUnhandledError: ({ name }) => name !== 'GivenUp',
    projects: [
      {
        test: {
          name: 'unit',
          include: folders.map((folder) => `${folder}/**/*.test.ts`),
          exclude: alone,
          isolate: false,
        },
      },
      { test: { name: 'unit-alone', include: alone } },
      {
        test: {
          name: 'browser',
          include: ['tests/browser/**/*.test.ts'],
          // The files that a process tests share its browser.
          isolate: false,
          testTimeout: 120_000,
          expect: { poll: { timeout: 30_000 } },
          hookTimeout: 60_000,
        },
      },
    ],
  },
})
