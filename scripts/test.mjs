import { mkdirSync, readFileSync, rmSync } from 'node:fs'
import { availableParallelism } from 'node:os'
import { join } from 'node:path'
import { cache, findChromium, installPackages, run } from './prepare.mjs'

installPackages()
const chromium = await findChromium()
mkdirSync(cache, { recursive: true })

const testBuild = join(cache, 'test-build')
const counts = { passed: 0, failed: 0 }

check('Format and lint', tool('biome', 'check', '--error-on-warnings'))
check('Imports', ['node', 'scripts/checkImports.mjs'])
check('Types', tool('tsc', '--noEmit'))
check('Types of workers', tool('tsc', '--noEmit', '-p', 'tsconfig.worker.json'))
testProject('unit', {}, ['--project', 'unit-alone'])
check('Build', tool('vite', 'build', '--logLevel', 'warn', '--outDir', testBuild), {
  VITE_SIMULATED_DEVICES: '1',
})
// Each keeps about a processor busy.
testProject('browser', { CHROMIUM_PATH: chromium, APP_BUILD: testBuild }, [
  `--maxWorkers=${Math.max(1, Math.floor(availableParallelism() * 0.75))}`,
])

console.log(`\n${counts.passed} passed, ${counts.failed} failed`)
process.exit(counts.failed === 0 ? 0 : 1)

/** One of the packages' commands. */
function tool(...words) {
  return ['npx', '--no-install', ...words]
}

function check(title, [command, ...words], env) {
  console.log(`\n${title}`)
  if (!run(command, words, { env })) {
    console.log(`${title}: failed`)
    counts.failed++
  }
}

function testProject(project, env, options = []) {
  const results = join(cache, `${project}-results.json`)
  rmSync(results, { force: true })
  const reporters = ['--reporter=default', '--reporter=json', `--outputFile.json=${results}`]
  const [command, ...words] = tool('vitest', 'run', '--project', project, ...options, ...reporters)
  const worked = run(command, words, { env })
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
