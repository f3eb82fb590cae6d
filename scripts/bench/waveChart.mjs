import { countFrames, slowDown } from './phone.mjs'

const SECONDS = 12

/** How smoothly pressure waves run over the chart of a therapy, at 500 samples a second, on a slow phone. */
export async function measureWaveChart(browser) {
  const { build } = await import('vite')
  const lib = { entry: 'src/ui/chart/breathCharts.ts', formats: ['es'] }
  const [{ output }] = await build({ configFile: false, logLevel: 'error', build: { write: false, lib } })
  const page = await browser.newPage({ viewport: { width: 360, height: 800 }, deviceScaleFactor: 3 })
  await page.setContent('<canvas style="width: 330px; height: 260px"></canvas>')
  await slowDown(page)
  await page.evaluate(sweep, `data:text/javascript,${encodeURIComponent(output[0].code)}`)
  const { frames } = await page.evaluate(countFrames, SECONDS * 1000)
  await page.close()
  return { 'therapy chart on a processor 4 times slower, frames a second': frames }
}

/** Runs in the browser. Two curves take turns: each sweep is drawn over the faded last one. */
async function sweep(chartModule) {
  const { pressureWaveChart, targetPressureBand } = await import(chartModule)
  const chart = pressureWaveChart(4)
  chart.addBand(targetPressureBand)
  chart.mount(document.querySelector('canvas'))
  const curves = [0, 1].map((index) => chart.beginLiveSeries(index, '#2196f3'))
  const start = performance.now()
  let samples = 0
  setInterval(() => {
    for (; samples < (performance.now() - start) / 2; samples++) {
      const at = samples % 2001
      const turn = Math.floor(samples / 2001) % 2
      if (at === 0) {
        curves[1 - turn].colour = 'rgb(0 0 0 / 12%)'
        curves[turn].colour = '#2196f3'
        chart.beginLiveSeries(turn, '#2196f3')
      }
      chart.addChartPoint(at / 500, 15 + 9 * Math.sin(samples / 6), curves[turn])
      chart.setChartCursor(at / 500)
    }
  }, 8)
}
