import type { Rollup } from 'vite'
import { expect, test } from 'vitest'
import { nameAppFiles } from './precachePlugin'

/** What the worker of a build says, whose pages and scripts have these contents. */
function worker(html: string, script: string): string {
  const sw = { type: 'chunk', code: '__APP_VERSION__ __APP_FILES__ __LATER_FILES__' }
  nameAppFiles({
    'sw.js': sw,
    'index.html': { type: 'asset', source: html },
    'assets/app.js': { type: 'chunk', code: script },
    'assets/openPdf.js': { type: 'chunk', code: '' },
    'importmap.json': { type: 'asset', source: '{}' },
  } as unknown as Rollup.OutputBundle)
  return sw.code
}

test('the worker names the files of the app, those to keep later apart, and changes with each of them', () => {
  const first = worker('<title>1', 'start()')
  expect(first).toMatch(/^"\w{12}" \["\/","\/assets\/app.js"\] \["\/assets\/openPdf.js"\]$/)
  expect(worker('<title>1', 'start()')).toBe(first)
  expect(new Set([first, worker('<title>2', 'start()'), worker('<title>1', 'go()')]).size).toBe(3)
})
