import type { Plugin } from 'vite'

/**
 * Asks Chrome to compile the first file while it still arrives: most of its functions run at the start anyway, and one by
 * one they hold it up.
 */
export function compileEarlyPlugin(): Plugin {
  return {
    name: 'compile-early',
    apply: 'build',
    generateBundle: {
      order: 'post',
      handler(_options, bundle) {
        for (const file of Object.values(bundle)) {
          if (file.type !== 'chunk' || file.name !== 'app' || !file.isEntry) continue
          file.code = `//# allFunctionsCalledOnLoad\n${file.code}`
        }
      },
    },
  }
}
