/*
 * Checks how live series keep and gain points, and when and where a mounted chart paints. The
 * first two tests mount no canvas, so only the chart's data changes. The third fakes the browser's
 * canvas, frames and resize observer, then runs each frame by hand.
 */
import { expect, test, vi } from 'vitest'
import { flowVolumeChart, pressureWaveChart } from './breathCharts'

test('a breath that begins again replaces its own curve and no other', () => {
  const chart = flowVolumeChart()
  chart.beginLiveSeries(0, 'green')
  chart.addChartPoint(1, 2)
  chart.beginLiveSeries(1, 'orange')
  chart.addChartPoint(0.5, 3)
  chart.addChartPoint(0.6, 4)
  expect(chart.liveSeriesPointCount).toBe(2)

  chart.beginLiveSeries(1, 'blue')
  expect(chart.live).toMatchObject([{ points: [{ x: 1, y: 2 }] }, { colour: 'orange', points: [] }])

  chart.keepLiveSeries(0)
  expect(chart.liveSeriesPointCount).toBe(0)
})

test('a point can be given to a series that is not the newest', () => {
  const chart = flowVolumeChart()
  const first = chart.beginLiveSeries(0, 'blue')
  chart.beginLiveSeries(1, 'grey')
  chart.addChartPoint(1, 14, first)
  expect(first.points).toEqual([{ x: 1, y: 14 }])
  // The axis begins with 13 as its top, so a point at 14 has to stretch it.
  expect(chart.range.yMax).toBe(14)
})

test('samples are drawn once a frame and only where they are new, unless the phone has emptied the canvas', () => {
  const frames: (() => void)[] = []
  const rect = vi.fn()
  const size = { clientWidth: 400, clientHeight: 200, width: 0 }
  const canvas = Object.assign(new EventTarget(), { getContext: () => context, ...size })
  const context = new Proxy(
    { rect, canvas },
    { get: (known, name) => Reflect.get(known, name) ?? (() => {}) },
  )
  vi.stubGlobal('devicePixelRatio', 3)
  vi.stubGlobal('getComputedStyle', () => ({ fontSize: '12px', fontFamily: 'sans-serif' }))
  // `push` answers the new length, so handles start at 1. The chart takes a frame of 0 to mean
  // that none is waiting.
  vi.stubGlobal('requestAnimationFrame', (draw: () => void) => frames.push(draw))
  vi.stubGlobal('cancelAnimationFrame', (frame: number) => frames.splice(frame - 1, 1))
  vi.stubGlobal(
    'ResizeObserver',
    class {
      constructor(private readonly resized: (entries: object[]) => void) {}
      /**
       * Reports a size at once, so `mount` already paints the whole chart, which is the first
       * `rect` call below.
       */
      observe = () =>
        this.resized([
          {
            devicePixelContentBoxSize: [{ inlineSize: 1200, blockSize: 600 }],
            contentRect: { width: 400, height: 200 },
          },
        ])
      disconnect() {}
    },
  )

  const chart = pressureWaveChart(4)
  const close = chart.mount(canvas as unknown as HTMLCanvasElement)
  expect(canvas).toMatchObject({ width: 1200, height: 600 })
  chart.beginLiveSeries(0, 'blue')
  for (let sample = 0; sample <= 1000; sample++) chart.addChartPoint(sample / 500, 15)
  expect(frames).toHaveLength(1)
  frames.pop()!()
  expect(rect.mock.calls).toEqual([
    [0, 0, 400, 200],
    [0, 0, 400, 200],
  ])

  // A second is 85 pixels long.
  chart.addChartPoint(2.1, 15)
  chart.setChartCursor(2.2)
  frames.pop()!()
  // The changes span 2 to 2.2 seconds: 0.2 × 85 = 17 pixels, plus 4 on either side, makes the
  // strip 25 wide.
  const [left, , width] = rect.mock.lastCall!
  expect([left, left + width].map(Math.round)).toEqual([206, 231])

  canvas.dispatchEvent(new Event('contextrestored'))
  expect(rect.mock.lastCall).toEqual([0, 0, 400, 200])

  // Leaves a frame waiting, which `close` must cancel. The point after it must not ask for
  // another.
  chart.addChartPoint(3, 15)
  close()
  chart.addChartPoint(3.1, 15)
  expect(frames).toHaveLength(0)
  vi.unstubAllGlobals()
})
