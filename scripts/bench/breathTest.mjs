/*
 * Takes two unrelated kinds of figures: frames drawn in a slowed browser page during a live
 * breath, and the bare computing time of a whole test. The second needs no page: it loads the
 * app's breath module into Node through Vite and feeds it made-up samples, so the slowdown doesn't
 * touch it.
 */
import { connectTrainer, countFrames, openPhone, session, slowDown } from './phone.mjs'

const WATCHED = 5000

/** How smoothly the curve of a breath grows on a slow phone, and how long the figures of a whole test take. */
export async function measureBreathTest(browser, origin) {
  const { frames, longest } = await watchBreath(browser, origin)
  return {
    'live test on a processor 4 times slower, frames a second': frames,
    'live test on a processor 4 times slower, longest task over 50 ms': longest,
    'figures and grade of a whole test, ms': await timeToGrade(),
  }
}

async function watchBreath(browser, origin) {
  const { context, page } = await openPhone(browser, await session(origin))
  await page.goto(origin)
  await page.getByRole('button', { name: '呼吸检测' }).click()
  await page.getByRole('button', { name: '呼气检测' }).click()
  await connectTrainer(page)
  await slowDown(page)
  // Counting starts only once the page shows a value above 0. While the element is missing,
  // `Number(undefined)` is NaN and the wait goes on.
  await page.waitForFunction(() => Number(document.querySelector('output[aria-label]')?.textContent) > 0)
  const figures = await page.evaluate(countFrames, WATCHED)
  await context.close()
  return figures
}

async function timeToGrade() {
  const { runnerImport } = await import('vite')
  const { module: breath } = await runnerImport('./src/measure/breath/index.ts')
  const times = Array.from({ length: 50 }, () => {
    const start = performance.now()
    const result = new breath.DeviceBreathResult({ train_model: breath.TrainModel.exhaleTest })
    for (const strength of [6, 5.9, 6.1]) {
      const trial = new breath.BreathWaveProcessor(9)
      for (let index = 0; index < 320; index++) {
        // The strength climbs over the first four samples and then decays by 4% a sample: for 6 it
        // is 0 at index 0, peaks at about 5.1 at index 4 and fades from there.
        trial.addSample(index, 10, strength * Math.min(1, index / 4) * 0.96 ** index)
      }
      result.trials.push(trial)
      breath.summarizeBreathResult(result)
      breath.checkBreathQuality(trial, result.train_model)
    }
    breath.gradeLungTest(result)
    return performance.now() - start
  })
  // Of 50 sorted times, index 25 is the upper of the two in the middle, so a few slow first rounds
  // hardly count.
  return Number(times.sort((a, b) => a - b)[25].toFixed(2))
}
