// Prints what the app costs, and keeps the figures of every run in `.cache/bench.json` for comparison.
import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { measureStart } from './bench/start.mjs'
import { cache, findChromium, installPackages, run } from './prepare.mjs'

installPackages()
const executablePath = await findChromium()
const outDir = join(cache, 'bench-build')
const env = { VITE_SIMULATED_DEVICES: '1' }
if (!run('npx', ['--no-install', 'vite', 'build', '--logLevel', 'error', '--outDir', outDir], { env }))
  process.exit(1)

const { chromium } = await import('playwright-core')
const { preview } = await import('vite')
const server = await preview({
  logLevel: 'error',
  build: { outDir },
  preview: { port: 0, host: '127.0.0.1' },
})
const origin = `http://127.0.0.1:${server.httpServer.address().port}`
const browser = await chromium.launch({ executablePath })

const figures = { ...(await measureStart(browser, origin)) }
await browser.close()
await server.close()

const file = join(cache, 'bench.json')
const earlier = existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : []
const last = earlier.at(-1)?.figures ?? {}
console.table(
  Object.fromEntries(Object.entries(figures).map(([name, now]) => [name, { now, before: last[name] ?? '' }])),
)
writeFileSync(file, JSON.stringify([...earlier, { time: new Date().toISOString(), figures }], null, 2))
process.exit()
