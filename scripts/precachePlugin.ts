import { createHash } from 'node:crypto'
import type { Plugin } from 'vite'

/** Tells the service worker which files the app consists of, and gives each build its own version. */
export function precachePlugin(): Plugin {
  return {
    name: 'precache',
    apply: 'build',
    enforce: 'post',
    generateBundle(_options, bundle) {
      const worker = bundle['sw.js']
      if (worker?.type !== 'chunk') return
      const files = Object.keys(bundle)
        .filter((file) => /\.(js|css|html)$/.test(file) && file !== 'sw.js')
        .map((file) => `/${file}`)
      const version = createHash('sha256').update(files.join()).digest('hex').slice(0, 12)
      worker.code = worker.code
        .replace(/__APP_FILES__/g, JSON.stringify(['/', ...files.filter((file) => file !== '/index.html')]))
        .replace(/__APP_VERSION__/g, JSON.stringify(version))
    },
  }
}
