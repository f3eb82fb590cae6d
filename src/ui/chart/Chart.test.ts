import { expect, test, vi } from 'vitest'
import { flowVolumeChart, pressureWaveChart } from './charts'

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
  expect(chart.range.yMax).toBe(14)
})

test('samples are drawn once a frame, however fast they come, until the chart is closed', () => {
  const frames: (() => void)[] = []
  const clearRect = vi.fn()
  const context = new Proxy({ clearRect }, { get: (known, name) => Reflect.get(known, name) ?? (() => {}) })
  const canvas = { getContext: () => context, clientWidth: 360, clientHeight: 200 }
  vi.stubGlobal('document', {})
  vi.stubGlobal('getComputedStyle', () => ({ fontSize: '48px', fontFamily: 'sans-serif' }))
  vi.stubGlobal('requestAnimationFrame', (draw: () => void) => frames.push(draw))
  vi.stubGlobal('cancelAnimationFrame', (frame: number) => frames.splice(frame - 1, 1))
  vi.stubGlobal(
    'ResizeObserver',
    class {
      constructor(private readonly resized: (entries: object[]) => void) {}
      observe = () => this.resized([{ devicePixelContentBoxSize: [{ inlineSize: 1080, blockSize: 600 }] }])
      disconnect() {}
    },
  )

  const chart = pressureWaveChart(4)
  const close = chart.mount(canvas as unknown as HTMLCanvasElement)
  expect(canvas).toMatchObject({ width: 1080, height: 600 })
  chart.beginLiveSeries(0, 'blue')
  for (let sample = 0; sample < 1000; sample++) chart.addChartPoint(sample / 500, 15)
  expect(frames).toHaveLength(1)
  frames.pop()!()
  expect(clearRect).toHaveBeenCalledTimes(2)

  chart.addChartPoint(3, 15)
  close()
  chart.addChartPoint(3.1, 15)
  expect(frames).toHaveLength(0)
  vi.unstubAllGlobals()
})
