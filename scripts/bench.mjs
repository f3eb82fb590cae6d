// Prints what the app costs, and keeps the figures of every run in `.cache/bench.json` for comparison. It measures everything,
// or only what it's told by the names of the files in `scripts/bench`.
import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import { preview } from 'vite'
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
import { cache, findChromium, run } from './prepare.mjs'

/** Of the released app. */
const released = {
  start: measureStart,
  longList: measureLongList,
  feed: measureFeed,
  questionList: measureQuestionList,
  doctorChat: measureDoctorChat,
  trendTab: measureTrendTab,
  asthmaDiary: measureAsthmaDiary,
  article: measureArticle,
  tribeHome: measureTribeHome,
  shopHome: measureShopHome,
  breathingBall: measureBreathingBall,
  everyPage: measureEveryPage,
  waveChart: measureWaveChart,
}
/** Of the app with simulated devices. */
const simulated = {
  breathTest: measureBreathTest,
  deviceLink: measureDeviceLink,
  vibrationTherapy: measureVibrationTherapy,
  savedTherapy: measureSavedTherapy,
  videoExercise: measureVideoExercise,
  pictureStroke: measurePictureStroke,
  birdFlight: measureBirdFlight,
  treeShaking: measureTreeShaking,
  // `executablePath` is set further down, so it is read in an arrow that runs only once measuring
  // has begun. This measurement gets the path instead of the shared browser, which is why the
  // first argument is dropped.
  suddenEnds: (_, origin) => measureSuddenEnds(executablePath, origin),
}

const names = Object.keys({ ...released, ...simulated })
/**
 * The first two arguments are Node and the script itself: `node scripts/bench.mjs feed article`
 * leaves `['feed', 'article']`.
 */
const wanted = process.argv.length > 2 ? process.argv.slice(2) : names
const unknown = wanted.filter((name) => !names.includes(name))
// One wrong name ends the run with status 1 before a browser starts or a build begins.
if (unknown.length) {
  console.error(`Unknown: ${unknown.join(', ')}. What can be measured: ${names.join(', ')}`)
  process.exit(1)
}

const executablePath = await findChromium()
const browser = await chromium.launch({ executablePath })
/**
 * Both calls build into the same folder, so the second must wait for the first. Their figures land
 * in one object, where a repeated label would keep only the later value.
 */
const figures = {
  ...(await measure(released)),
  ...(await measure(simulated, { VITE_SIMULATED_DEVICES: '1' })),
}
await browser.close()

const file = join(cache, 'bench.json')
const earlier = existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : []
// Not every run measures everything.
const last = Object.assign({}, ...earlier.map((run) => run.figures))
// Later runs overwrite earlier ones in `last`, figure by figure: one measured in runs 1 and 3 but
// not in 4 is compared with that of run 3. `??` keeps a figure of 0 and leaves the cell blank for
// what was never measured.
console.table(
  Object.fromEntries(Object.entries(figures).map(([name, now]) => [name, { now, before: last[name] ?? '' }])),
)
// Written only at the end, so a run that fails midway leaves the history as it was.
writeFileSync(file, JSON.stringify([...earlier, { time: new Date().toISOString(), figures }], null, 2))
process.exit()

/** Builds the app with these settings, serves it with the stand-in back end and takes what is wanted of these measurements. */
async function measure(measurements, env = {}) {
  // The order stays that of the table, whatever the order on the command line.
  const chosen = Object.entries(measurements).filter(([name]) => wanted.includes(name))
  if (!chosen.length) return {}
  console.log('Building the app…')
  const outDir = join(cache, 'bench-build')
  const build = ['--no-install', 'vite', 'build', '--logLevel', 'error', '--outDir', outDir]
  if (!run('npx', build, { env })) process.exit(1)
  // Port 0 lets the system pick a free port, so the origin can be put together only once the
  // server listens.
  const server = await preview({
    logLevel: 'error',
    build: { outDir },
    preview: { port: 0, host: '127.0.0.1' },
  })
  const origin = `http://127.0.0.1:${server.httpServer.address().port}`
  const figures = {}
  for (const [name, take] of chosen) {
    console.log(`Measuring ${name}…`)
    // Awaited one by one, since measurements running side by side would compete for the processor
    // and spoil each other's times.
    Object.assign(figures, await take(browser, origin))
  }
  await server.close()
  return figures
}
