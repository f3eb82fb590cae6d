// Runs before anything is installed, so it uses nothing but Node itself.
import { spawnSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { fileURLToPath } from 'node:url'

// The stand-in back end writes its times as this machine's clock shows them.
process.env.VITE_BACK_END_ZONE ??= ownZone()

export const root = fileURLToPath(new URL('..', import.meta.url))
export const cache = join(root, '.cache')

/** Runs a command in the project's folder and answers whether it worked. */
export function run(command, args, { env = {}, ...options } = {}) {
  const shell = process.platform === 'win32'
  const result = spawnSync(command, args, {
    cwd: root,
    stdio: 'inherit',
    shell,
    env: { ...process.env, ...env },
    ...options,
  })
  return result.status === 0
}

/** Installs the npm packages when they are missing or no longer those of the lock file. */
export function installPackages() {
  const lock = createHash('sha256')
    .update(readFileSync(join(root, 'package-lock.json')))
    .digest('hex')
  const stamp = join(root, 'node_modules', '.installed-lock')
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === lock) return
  console.log('Installing packages…')
  if (!run('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'])) process.exit(1)
  mkdirSync(cache, { recursive: true })
  writeFileSync(stamp, lock)
}

/** The path of a Chromium: from CHROMIUM_PATH, on PATH, or installed now. */
export async function findChromium() {
  const found = process.env.CHROMIUM_PATH ?? onPath()
  if (found) return found
  console.log('Installing Chromium…')
  const isRootOnDebian = process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')
  if (
    isRootOnDebian &&
    run('apt-get', ['update', '-qq']) &&
    run('apt-get', ['install', '-yqq', 'chromium', 'fonts-noto-cjk'])
  ) {
    const installed = onPath()
    if (installed) return installed
  }
  if (!run('npx', ['playwright-core', 'install', 'chromium'])) {
    console.error('No Chromium found. Install one, or name its path in CHROMIUM_PATH.')
    process.exit(1)
  }
  const { chromium } = await import('playwright-core')
  return chromium.executablePath()
}

/** "+08:00", as ISO 8601 has it. */
function ownZone() {
  const minutes = -new Date().getTimezoneOffset()
  const figures = [Math.abs(minutes) / 60, Math.abs(minutes) % 60].map((part) => String(Math.floor(part)))
  return (minutes < 0 ? '-' : '+') + figures.map((figure) => figure.padStart(2, '0')).join(':')
}

function onPath() {
  const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']
  const folders = (process.env.PATH ?? '').split(delimiter)
  return names.flatMap((name) => folders.map((folder) => join(folder, name))).find((path) => existsSync(path))
}
