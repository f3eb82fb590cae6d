import { mkdirSync, readFileSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import { cache, findChromium, installPackages, run } from './prepare.mjs'

installPackages()
const chromium = await findChromium()
mkdirSync(cache, { recursive: true })

const testBuild = join(cache, 'test-build')
const counts = { passed: 0, failed: 0 }

check('Format and lint', ['biome', 'check', '--error-on-warnings'])
check('Types', ['tsc', '--noEmit'])
check('Types of workers', ['tsc', '--noEmit', '-p', 'tsconfig.worker.json'])
testProject('unit')
check('Build', ['vite', 'build', '--logLevel', 'warn', '--outDir', testBuild], {
  VITE_SIMULATED_DEVICES: '1',
})
// Each file starts a browser of its own, and each browser keeps several cores busy.
testProject('browser', { CHROMIUM_PATH: chromium, APP_BUILD: testBuild }, ['--maxWorkers=4'])

console.log(`\n${counts.passed} passed, ${counts.failed} failed`)
process.exit(counts.failed === 0 ? 0 : 1)

function check(title, [tool, ...args], env) {
  console.log(`\n${title}`)
  if (!run('npx', ['--no-install', tool, ...args], { env })) {
    console.log(`${title}: failed`)
    counts.failed++
  }
}

function testProject(project, env, options = []) {
  const results = join(cache, `${project}-results.json`)
  rmSync(results, { force: true })
  const reporters = ['--reporter=default', '--reporter=json', `--outputFile.json=${results}`]
  const vitest = ['--no-install', 'vitest', 'run', '--project', project, ...options, ...reporters]
  const worked = run('npx', vitest, { env })
  const { numPassedTests = 0, numFailedTests = 0 } = readResults(results)
  counts.passed += numPassedTests
  // A run can also fail outside of its tests.
  counts.failed += worked ? numFailedTests : Math.max(1, numFailedTests)
}

function readResults(file) {
  try {
    return JSON.parse(readFileSync(file, 'utf8'))
  } catch {
    return {}
  }
}
