import { connectTrainer, openPhone, session, slowDown } from './phone.mjs'

const SECONDS = 60
const PER_SECOND = 500

/** Whether a slow phone keeps up with a vibrating trainer: every sample must arrive, in its order, and none may hold up the page. */
export async function measureDeviceLink(browser, origin) {
  const { context, page } = await openPhone(browser, await session(origin))
  await page.goto(origin)
  await page.getByRole('button', { name: '连接设备' }).click()
  await connectTrainer(page)
  await slowDown(page)
  const { lost, longest } = await page.evaluate(streamSamples, { count: SECONDS * PER_SECOND, PER_SECOND })
  await context.close()
  return {
    [`${PER_SECOND} samples a second for ${SECONDS} s on a processor 4 times slower, samples lost`]: lost,
    [`${PER_SECOND} samples a second for ${SECONDS} s on a processor 4 times slower, longest task over 50 ms`]:
      longest,
  }
}

/** Runs in the browser. Each sample's value is its number, so that a wrong order counts as a loss. */
async function streamSamples({ count, PER_SECOND }) {
  const { deviceManager, trainers } = window.simulator
  let arrived = 0
  let longest = 0
  deviceManager.addDeviceListener({
    onExhaleValue: (value) => {
      if (value === arrived) arrived++
    },
  })
  new PerformanceObserver((tasks) => {
    for (const { duration } of tasks.getEntries()) longest = Math.max(longest, Math.round(duration))
  }).observe({ type: 'longtask' })

  const start = performance.now()
  let sent = 0
  await new Promise((resolve) => {
    const timer = setInterval(() => {
      const due = Math.min(count, Math.floor(((performance.now() - start) / 1000) * PER_SECOND))
      const frames = []
      while (sent < due) frames.push(...frameOf(sent++))
      trainers.WC.send(frames)
      if (sent < count) return
      clearInterval(timer)
      setTimeout(resolve, 1000)
    }, 20)
  })
  return { lost: count - arrived, longest }

  function frameOf(value) {
    const frame = new Uint8Array(9)
    const view = new DataView(frame.buffer)
    frame.set([0xff, 0x55, 5, 14])
    view.setFloat32(4, value)
    frame[8] = 0xff - (frame.subarray(2, 8).reduce((sum, byte) => sum + byte, 0) % 256)
    return frame
  }
}
