#!/usr/bin/env node
// Writes src/measure/breath/ageTables.json: what the predicted lung figures add for the age, on the logarithmic
// scale, for each fifth of a year from 4 to 81. Between the known ages the values are estimates, by monotone cubic
// interpolation. Where published tables are at hand, put their values into the file instead.
import { execFileSync } from 'node:child_process'
import { writeFileSync } from 'node:fs'

const ENTRIES = 386
const FILE = 'src/measure/breath/ageTables.json'

const knownAges = [4, 10, 20, 40, 60, 81]
const known = {
  fvcMale: [-0.052, -0.04, 0.113, 0.021, -0.129, -0.282],
  fvcFemale: [-0.139, -0.016, 0.088, 0.036, -0.127, -0.308],
  fev1Male: [-0.095, -0.052, 0.164, 0.021, -0.167, -0.4],
  fev1Female: [-0.202, -0.023, 0.135, 0.027, -0.166, -0.37],
  fev1FvcRatioMale: [-0.016, -0.007, 0.027, 0.001, -0.028, -0.061],
  fev1FvcRatioFemale: [-0.053, -0.004, 0.04, -0.005, -0.036, -0.056],
  fef50Male: [-0.107, -0.065, 0.203, 0.037, -0.229, -0.551],
  fef50Female: [-0.233, -0.017, 0.175, 0.019, -0.214, -0.445],
  fef75Male: [-0.145, -0.111, 0.338, 0.024, -0.356, -0.786],
  fef75Female: [-0.36, -0.064, 0.34, 0.008, -0.393, -0.711],
  pefMale: [-0.123, -0.031, 0.118, 0.024, -0.162, -0.347],
  pefFemale: [-0.235, 0.021, 0.068, 0.016, -0.114, -0.263],
}

const tables = Object.fromEntries(
  Object.entries(known).map(([name, values]) => {
    const points = knownAges.map((age, at) => [age, values[at]])
    if (name === 'fvcMale') points.splice(3, 0, [21.2, 0.117])

    // Lungs change with the logarithm of the age; only the women's peak flow fits its known zeros better without.
    const scale = name === 'pefFemale' ? (age) => age : Math.log
    const curve = monotoneCubic(points.map(([age, value]) => [scale(age), value]))
    return [name, Array.from({ length: ENTRIES }, (_, at) => Number(curve(scale((20 + at) / 5)).toFixed(3)))]
  }),
)

writeFileSync(FILE, JSON.stringify(tables))
execFileSync('npx', ['biome', 'format', '--write', FILE], { stdio: 'inherit' })

/** A smooth curve through the points (Fritsch and Carlson): between two of them it never turns. */
function monotoneCubic(points) {
  const slopes = points.slice(1).map(([x, y], at) => (y - points[at][1]) / (x - points[at][0]))
  const tangents = points.map((_, at) => {
    const [before, after] = [slopes[at - 1], slopes[at]]
    if (before === undefined || after === undefined) return before ?? after
    return before * after > 0 ? (before + after) / 2 : 0
  })

  for (const [at, slope] of slopes.entries()) {
    const length = Math.hypot(tangents[at] / slope, tangents[at + 1] / slope)
    if (length <= 3) continue
    tangents[at] *= 3 / length
    tangents[at + 1] *= 3 / length
  }

  return (x) => {
    const at = Math.max(
      points.findLastIndex(([start], index) => start <= x && index < slopes.length),
      0,
    )
    const [[x0, y0], [x1, y1]] = [points[at], points[at + 1]]
    const width = x1 - x0
    const t = (x - x0) / width
    return (
      y0 * (1 + 2 * t) * (1 - t) ** 2 +
      width * tangents[at] * t * (1 - t) ** 2 +
      y1 * t ** 2 * (3 - 2 * t) +
      width * tangents[at + 1] * t ** 2 * (t - 1)
    )
  }
}
