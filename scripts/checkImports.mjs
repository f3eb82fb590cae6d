// Keeps the folders of `src` in their order: see "Folders" in ARCHITECTURE.md.
import { readdirSync, readFileSync, statSync } from 'node:fs'
import { dirname, join, posix } from 'node:path'
import { argv } from 'node:process'
import { fileURLToPath } from 'node:url'

const source = fileURLToPath(new URL('../src/', import.meta.url))

/** From the ground to the roof. Every other folder is an area: they stand side by side. */
const floors = ['platform', 'api', 'ui', 'navigation', 'session', 'areas', 'app']
const floorOf = (folder) => floors.indexOf(floors.includes(folder) ? folder : 'areas')

/** Why a file may not import another one; nothing where it may. Both are named from `src` on. */
export function refusal(importer, imported) {
  const [from, to] = [importer, imported].map((file) => file.split('/')[0])
  // Tests may look into everything, and `main.tsx` stands in no folder.
  if (from === to || importer === 'main.tsx' || /\.test\.ts$/.test(importer)) return undefined
  const [here, there] = [from, to].map(floorOf)
  if (there > here) return `"${from}" lies below "${to}"`
  const isOffered = there < here || /\/(pages|index)\.ts$/.test(imported)
  return isOffered ? undefined : `other areas see only each pages.ts and index.ts of "${to}"`
}

/** Workers are named by an address. What stands behind a "?" only says how the file is wanted. */
const importing = /(?:\bfrom|\bimport\(?|\bnew URL\()\s*'(\.[^'?]+)/g

/** What the text of a file imports though it may not. */
export function problemsIn(file, text) {
  return [...text.matchAll(importing)].flatMap(({ 1: name, index }) => {
    const problem = refusal(file, locate(posix.join(dirname(file), name)))
    return problem ? [`src/${file}:${text.slice(0, index).split('\n').length} '${name}': ${problem}`] : []
  })
}

function locate(path) {
  const candidates = [path, `${path}.ts`, `${path}.tsx`, `${path}/index.ts`]
  return candidates.find((file) => statSync(join(source, file), { throwIfNoEntry: false })?.isFile()) ?? path
}

if (argv[1] === fileURLToPath(import.meta.url)) {
  const files = readdirSync(source, { recursive: true }).filter((file) => /\.tsx?$/.test(file))
  const problems = files.flatMap((file) =>
    problemsIn(file.replaceAll('\\', '/'), readFileSync(join(source, file), 'utf8')),
  )
  console.log(problems.join('\n') || `${files.length} files import only what lies below them.`)
  process.exit(problems.length ? 1 : 0)
}
