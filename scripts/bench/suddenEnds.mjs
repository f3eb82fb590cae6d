import { spawn } from 'node:child_process'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import { session } from './phone.mjs'
import { fellTree, plantTree } from './treeShaking.mjs'

const ENDS = 100
/** The others come at any time, in a breath or not. */
const ENDS_IN_MID_BREATH = 30

/** What goes on when the app ends: the link that leads there, and for how many milliseconds the patient breathes. */
const activities = [
  { name: 'training', link: 105, lasts: 14_000 },
  { name: 'therapy', link: 121, lasts: 30_000 },
  { name: 'bird', link: 107, lasts: 14_000 },
  { name: 'tree', link: 106, lasts: 14_000 },
]
/** The buttons between such a link and the first breath. */
const onTheWay = ['知晓并同意', '呼气摇树', '选择摇树模式', '开始']
/** Each phone has a trainer of its own, by which its reports are known. */
const trainers = ['WC', 'WB', 'NE', 'RC']

/** For so many milliseconds a breath that has just ended is on its way to the phone's memory. */
const WRITTEN_AFTER = 500

/**
 * What patients lose when the phone ends the app without a warning: browsers are killed during trainings, therapies and games,
 * and started again with what they had stored by then.
 */
export async function measureSuddenEnds(executablePath, origin) {
  const plans = Array.from({ length: ENDS }, (_, at) => ({
    ...activities[at % activities.length],
    inMidBreath: at % 10 < (10 * ENDS_IN_MID_BREATH) / ENDS,
  }))
  await plantTree(origin)
  const phones = trainers.map((trainer) => endAgainAndAgain({ executablePath, origin, trainer, plans }))
  const outcomes = await Promise.allSettled(phones)
  await fellTree(origin)
  const failed = outcomes.find(({ reason }) => reason)
  if (failed) throw failed.reason
  const ends = outcomes.flatMap(({ value }) => value)
  const count = (isSo) => ends.filter(isSo).length
  return {
    'sudden ends of the app': ends.length,
    'sudden ends in mid-breath': count(({ isBreathing }) => isBreathing),
    'sudden ends that cost a breath just finished': count(
      ({ kept, done, safe }) => kept >= safe && kept < done,
    ),
    'sudden ends that cost more': count(({ kept, safe }) => kept < safe),
    'sudden ends after which a report came twice': count(({ reports }) => reports > 1),
  }
}

/** One phone, until nothing is planned any more. */
async function endAgainAndAgain({ executablePath, origin, trainer, plans }) {
  const profile = mkdtempSync(join(tmpdir(), 'sudden-ends-'))
  const user = await session(origin)
  const start = () => startPhone(executablePath, profile, user)
  const ends = []
  let phone = await start()
  try {
    for (let plan = plans.shift(); plan; plan = plans.shift()) {
      const earlier = await savedReports(origin, trainer)
      const heard = await breatheUntilEnd(phone, { origin, trainer, plan })
      phone = await start()
      await uploadWhatWaits(phone.page, origin)
      const saved = (await savedReports(origin, trainer)).slice(earlier.length)
      // What was sent again as it was is one report to the back end.
      const reports = new Set(saved.map((report) => JSON.stringify(report))).size
      const kept = Math.max(0, ...saved.map(({ breathe_count }) => breathe_count))
      const end = { trainer, activity: plan.name, ...heard, kept, reports }
      if (kept < heard.done || reports > 1) console.log(end)
      ends.push(end)
    }
  } finally {
    // Where one fails, the others needn't go on.
    plans.length = 0
    await phone.kill()
    rmSync(profile, { recursive: true, force: true })
  }
  return ends
}

/** A browser that can be killed, as one that Playwright has started can't. */
async function startPhone(executablePath, profile, user) {
  const flags = ['--headless=new', '--no-first-run', '--accept-lang=zh-CN']
  // Chromium doesn't start for root without it.
  if (process.getuid?.() === 0) flags.push('--no-sandbox')
  const debugging = ['--remote-debugging-port=0', `--user-data-dir=${profile}`]
  const browser = spawn(executablePath, [...flags, ...debugging, 'about:blank'], {
    detached: true,
    stdio: ['ignore', 'ignore', 'pipe'],
  })
  const gone = new Promise((resolve) => browser.on('exit', resolve))
  const address = await new Promise((resolve) => {
    let told = ''
    browser.stderr.on('data', (text) => {
      told += text
      const found = told.match(/DevTools listening on (\S+)\s/)
      if (found) resolve(found[1])
    })
  })
  const [context] = (await chromium.connectOverCDP(address)).contexts()
  await context.addInitScript((user) => {
    localStorage.setItem('loginAgree', 'true')
    localStorage.setItem('token', user.token)
    localStorage.setItem('USER_ID', user.userId)
    // How to breathe in the games is known.
    for (const seen of ['bardGif', 'TreeGif']) localStorage.setItem(seen, 'true')
  }, user)
  await context.addInitScript(`window.tapFirst = ${tapFirst}`)
  const [page] = context.pages()
  await page.setViewportSize({ width: 360, height: 800 })
  const kill = () => {
    const isRunning = browser.exitCode === null && browser.signalCode === null
    if (isRunning) process.kill(-browser.pid, 'SIGKILL')
    return gone
  }
  return { page, kill }
}

const openLink = (page, origin, type) =>
  page.goto(`${origin}/?extmsg=${encodeURIComponent(JSON.stringify({ type }))}`)

/** All that this trainer has measured, as often as it was sent. */
async function savedReports(origin, trainer) {
  const requests = await (await fetch(`${origin}/standin/requests?path=breath/report`)).json()
  const posts = requests.filter(({ method }) => method === 'POST').map(({ data }) => data)
  return posts.filter(({ sn }) => sn.startsWith(trainer))
}

/** Answers what was done by the end of the app, and what of it was `safe` by then. */
async function breatheUntilEnd({ page, kill }, { origin, trainer, plan }) {
  const { link, lasts, inMidBreath } = plan
  const heard = []
  let isDue = false
  let end = () => {}
  const ended = new Promise((resolve, reject) => {
    end = () => resolve(Date.now())
    setTimeout(() => heard.length || reject(new Error(`no breath on ${page.url()}`)), 120_000)
  })
  const beDue = () => {
    isDue = true
    if (!inMidBreath) end()
  }
  await page.exposeFunction('hear', (news) => {
    if (!heard.length) setTimeout(beDue, Math.random() * lasts * (inMidBreath ? 0.7 : 1.3))
    heard.push(news)
    if (isDue && news.isBreathing) end()
  })
  await openLink(page, origin, link)
  await page.evaluate(breathe, { trainer, names: [...onTheWay, `${trainer}0123`] })
  const endedAt = await ended
  await kill()
  const { done, isBreathing } = heard.at(-1)
  const safe = heard.findLast(({ at }) => at < endedAt - WRITTEN_AFTER)?.done ?? 0
  return { isBreathing, done, safe, since: endedAt - heard.find((news) => news.done === done).at }
}

/**
 * Runs in the browser: taps through to the first breath, and tells how much is done, as reports count it: the breaths of a
 * training, or the samples of a therapy.
 */
async function breathe({ trainer, names }) {
  while (!window.simulator) await new Promise((resolve) => setTimeout(resolve, 100))
  const { trainers, deviceManager } = window.simulator
  const tapping = setInterval(() => window.tapFirst(names), 300)
  let done = 0
  const tell = (isBreathing) => window.hear({ done, isBreathing, at: Date.now() })
  let last = 0
  const pauseBefore = () => {
    clearInterval(tapping)
    const before = last
    last = Date.now()
    return last - before
  }

  let isBroken = false
  const onBreathePoint = (_, point) => {
    // The patient needs no rest.
    if (!last) setInterval(() => trainers[trainer].breathe(), 200)
    const pause = pauseBefore()
    // The trainer measures 50 times a second. After such a pause the app has the breath repeated.
    isBroken = point > 0 && (isBroken || pause > 1100)
    if (point % 5 === 0) tell(true)
  }
  const onBreathMode = (_, total, remaining) => {
    if (total === remaining) return
    if (!isBroken) done++
    tell(false)
  }

  let samples = 0
  const onExhaleValue = () => {
    pauseBefore()
    if (++samples % 25 === 0) tell(true)
  }
  setInterval(() => {
    // Shorter therapies aren't saved. Between two exhalations the patient rests for 2.5 seconds.
    if (samples < 2500 || samples === done || Date.now() - last < 1500) return
    done = samples
    tell(false)
  }, 100)
  deviceManager.addDeviceListener({ onBreathePoint, onBreathMode, onExhaleValue })
}

/** Has the phone send what it has kept, until it says that nothing is left. */
async function uploadWhatWaits(page, origin) {
  await page.goto(origin)
  const nothing = page.getByText('无离线数据')
  for (let tries = 0; tries < 20; tries++) {
    await page.getByRole('button', { name: '上传离线数据' }).click()
    const isEmpty = await nothing.waitFor({ timeout: 2000 }).then(
      () => true,
      () => false,
    )
    if (isEmpty) return
  }
  throw new Error('what waits on the phone can’t be sent')
}

/** Runs in the browser: taps the first of these buttons that takes taps. */
function tapFirst(names) {
  const isOnTop = (button) => {
    const { x, y, width, height } = button.getBoundingClientRect()
    return button.contains(document.elementFromPoint(x + width / 2, y + height / 2))
  }
  const buttons = [...document.querySelectorAll('button')].filter(isOnTop)
  const find = (name) =>
    buttons.find(({ ariaLabel, textContent }) => (ariaLabel ?? textContent).includes(name))
  names.map(find).find(Boolean)?.click()
}
