import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

/** Runs a command in the foreground; its failure ends this process with the same code. */
export function run(command, args, options = {}) {
  const { status, signal, error } = spawnSync(command, args, { stdio: 'inherit', ...options })
  if (error) stop(`${command} could not be started: ${error.message}`)
  if (signal) process.exit(130)
  if (status) process.exit(status)
}

/** @returns {never} */
export function stop(sentence) {
  console.error(sentence)
  process.exit(1)
}

/** Installs what the lock file names, unless it is there already. From then on a command works in the project's folder. */
export function installPackages() {
  process.chdir(fileURLToPath(new URL('..', import.meta.url)))
  const [major, minor] = process.versions.node.split('.').map(Number)
  if (major < 20 || (major === 20 && minor < 19)) stop(`Orvanta needs Node 20.19 or later; this is ${process.version}.`)
  if (hasPackages()) return
  console.log('Installing packages. The first time this can take a few minutes.')
  run('npm', ['ci', '--no-audit', '--no-fund'], { shell: process.platform === 'win32' })
}

/** npm writes down what it has installed once all of it is there. Optional packages belong to other machines. */
function hasPackages() {
  const installed = 'node_modules/.package-lock.json'
  if (!existsSync(installed)) return false
  const [wanted, there] = ['package-lock.json', installed].map(
    (file) => JSON.parse(readFileSync(file, 'utf8')).packages,
  )
  return Object.entries(wanted).every(
    ([path, { optional, version }]) => !path || optional || there[path]?.version === version,
  )
}
