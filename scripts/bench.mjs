// Prints what the app costs, and keeps the figures of every run in `.cache/bench.json` for comparison.
import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { measureArticle } from './bench/article.mjs'
import { measureAsthmaDiary } from './bench/asthmaDiary.mjs'
import { measureBirdFlight } from './bench/birdFlight.mjs'
import { measureBreathingBall } from './bench/breathingBall.mjs'
import { measureBreathTest } from './bench/breathTest.mjs'
import { measureDeviceLink } from './bench/deviceLink.mjs'
import { measureDoctorChat } from './bench/doctorChat.mjs'
import { measureEveryPage } from './bench/everyPage.mjs'
import { measureFeed } from './bench/feed.mjs'
import { measureLongList } from './bench/longList.mjs'
import { measurePictureStroke } from './bench/pictureStroke.mjs'
import { measureQuestionList } from './bench/questionList.mjs'
import { measureSavedTherapy } from './bench/savedTherapy.mjs'
import { measureShopHome } from './bench/shopHome.mjs'
import { measureStart } from './bench/start.mjs'
import { measureSuddenEnds } from './bench/suddenEnds.mjs'
import { measureTreeShaking } from './bench/treeShaking.mjs'
import { measureTrendTab } from './bench/trendTab.mjs'
import { measureTribeHome } from './bench/tribeHome.mjs'
import { measureVibrationTherapy } from './bench/vibrationTherapy.mjs'
import { measureVideoExercise } from './bench/videoExercise.mjs'
import { measureWaveChart } from './bench/waveChart.mjs'
import { cache, findChromium, installPackages, run } from './prepare.mjs'

installPackages()
const executablePath = await findChromium()
const { chromium } = await import('playwright-core')
const { preview } = await import('vite')
const browser = await chromium.launch({ executablePath })

const simulated = { VITE_SIMULATED_DEVICES: '1' }
const figures = {
  ...(await onBuild({}, async (origin) => ({
    ...(await measureStart(browser, origin)),
    ...(await measureLongList(browser, origin)),
    ...(await measureFeed(browser, origin)),
    ...(await measureQuestionList(browser, origin)),
    ...(await measureDoctorChat(browser, origin)),
    ...(await measureTrendTab(browser, origin)),
    ...(await measureAsthmaDiary(browser, origin)),
    ...(await measureArticle(browser, origin)),
    ...(await measureTribeHome(browser, origin)),
    ...(await measureShopHome(browser, origin)),
    ...(await measureBreathingBall(browser, origin)),
    ...(await measureEveryPage(browser, origin)),
  }))),
  ...(await onBuild(simulated, async (origin) => ({
    ...(await measureBreathTest(browser, origin)),
    ...(await measureDeviceLink(browser, origin)),
    ...(await measureVibrationTherapy(browser, origin)),
    ...(await measureSavedTherapy(browser, origin)),
    ...(await measureVideoExercise(browser, origin)),
    ...(await measurePictureStroke(browser, origin)),
    ...(await measureBirdFlight(browser, origin)),
    ...(await measureTreeShaking(browser, origin)),
    ...(await measureSuddenEnds(executablePath, origin)),
  }))),
  ...(await measureWaveChart(browser)),
}
await browser.close()

const file = join(cache, 'bench.json')
const earlier = existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : []
const last = earlier.at(-1)?.figures ?? {}
console.table(
  Object.fromEntries(Object.entries(figures).map(([name, now]) => [name, { now, before: last[name] ?? '' }])),
)
writeFileSync(file, JSON.stringify([...earlier, { time: new Date().toISOString(), figures }], null, 2))
process.exit()

/** Builds the app with these settings, serves it with the stand-in back end and measures it. */
async function onBuild(env, measure) {
  const outDir = join(cache, 'bench-build')
  const build = ['--no-install', 'vite', 'build', '--logLevel', 'error', '--outDir', outDir]
  if (!run('npx', build, { env })) process.exit(1)
  const server = await preview({
    logLevel: 'error',
    build: { outDir },
    preview: { port: 0, host: '127.0.0.1' },
  })
  const figures = await measure(`http://127.0.0.1:${server.httpServer.address().port}`)
  await server.close()
  return figures
}
