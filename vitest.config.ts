import { defineConfig } from 'vitest/config'
// For the settings that go with the stand-in back end.
import './scripts/prepare.mjs'

export default defineConfig({
  test: {
    // It ends what nobody waits for any more, in the app as in tests.
    onUnhandledError: ({ name }) => name !== 'GivenUp',
    projects: [
      { test: { name: 'unit', include: ['{src,standin,scripts}/**/*.test.ts'], environment: 'node' } },
      {
        test: {
          name: 'browser',
          include: ['tests/browser/**/*.test.ts'],
          environment: 'node',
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
