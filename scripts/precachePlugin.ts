import { createHash } from 'node:crypto'
import type { Plugin, Rollup } from 'vite'

/** Tells the service worker which files the app consists of, and gives each build a version, which its page names too. */
export function precachePlugin(): Plugin {
  return {
    name: 'precache',
    apply: 'build',
    enforce: 'post',
    generateBundle: (_options, bundle) => nameAppFiles(bundle),
  }
}

/** Large, and opened by few: phones keep it once they've used it. Everything else is installed with the app. */
const seldomUsed = /pdf|\.(bcmap|wasm)$/i

/** Phones only take a release whose worker differs from theirs: the version must change with every file's content. */
export function nameAppFiles(bundle: Rollup.OutputBundle) {
  const worker = bundle['sw.js']
  const page = bundle['index.html']
  if (worker?.type !== 'chunk' || page?.type !== 'asset') return
  const contents = createHash('sha256')
  const files: string[] = []
  const laterFiles: string[] = []
  for (const [name, file] of Object.entries(bundle)) {
    const isLater = seldomUsed.test(name)
    if (!(isLater || /\.(js|css|html)$/.test(name)) || file === worker) continue
    const list = isLater ? laterFiles : files
    list.push(name === 'index.html' ? '/' : `/${name}`)
    contents.update(name).update(file.type === 'chunk' ? file.code : file.source)
  }
  const version = contents.digest('hex').slice(0, 12)
  page.source = String(page.source).replace('__APP_VERSION__', version)
  worker.code = worker.code
    .replace(/__APP_FILES__/g, JSON.stringify(files))
    .replace(/__LATER_FILES__/g, JSON.stringify(laterFiles))
    .replace(/__APP_VERSION__/g, JSON.stringify(version))
}
