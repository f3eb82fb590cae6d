import { mkdirSync, readdirSync, readFileSync, rmSync } from 'node:fs'
import { availableParallelism } from 'node:os'
import { join, relative } from 'node:path'
import { cache, findChromium, installPackages, root, run } from './prepare.mjs'

/** What is tested: everything, or only what stands at these paths. */
const paths = process.argv.slice(2)
const tests = paths.length ? paths.flatMap(testsAt) : testsAt('')
const needsBrowser = (file) => file.startsWith('tests')

installPackages()
mkdirSync(cache, { recursive: true })
// Comes first, so that nobody waits for the other checks to learn that there is none.
const chromium = tests.some(needsBrowser) && (await findChromium())

const testBuild = join(cache, 'test-build')
const counts = { passed: 0, failed: 0 }

if (!paths.length) {
  check('Format and lint', tool('biome', 'check', '--error-on-warnings'))
  check('Imports', ['node', 'scripts/checkImports.mjs'])
  check('Types', tool('tsc', '--noEmit'))
  check('Types of workers', tool('tsc', '--noEmit', '-p', 'tsconfig.worker.json'))
}
if (!tests.every(needsBrowser)) testProject('unit', {}, ['--project', 'unit-alone'])
if (chromium) {
  check('Build', tool('vite', 'build', '--logLevel', 'warn', '--outDir', testBuild), {
    VITE_SIMULATED_DEVICES: '1',
  })
  // Each keeps about a processor busy.
  testProject('browser', { CHROMIUM_PATH: chromium, APP_BUILD: testBuild }, [
    `--maxWorkers=${Math.max(1, Math.floor(availableParallelism() * 0.75))}`,
  ])
}

console.log(`\n${counts.passed} passed, ${counts.failed} failed`)
process.exit(counts.failed === 0 ? 0 : 1)

/** The files of tests whose path contains this one. */
function testsAt(path) {
  const files = ['src', 'standin', 'scripts', 'tests'].flatMap((folder) =>
    readdirSync(join(root, folder), { recursive: true }).map((file) => join(folder, file)),
  )
  const found = files.filter((file) => file.endsWith('.test.ts') && file.includes(relative(root, path)))
  if (found.length) return found
  console.error(`No test matches "${path}".`)
  process.exit(1)
}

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
  const [command, ...words] = tool('vitest', 'run', '--project', project, ...options, ...reporters, ...paths)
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
