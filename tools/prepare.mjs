import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { createHash } from 'node:crypto'
import { fileURLToPath } from 'node:url'

const root = fileURLToPath(new URL('..', import.meta.url))
process.chdir(root)

/** Runs a command in the foreground; its failure ends this process with the same code. */
export function run(command, args, options = {}) {
  const { status, signal, error } = spawnSync(command, args, { stdio: 'inherit', ...options })
  if (error) stop(`${command} could not be started: ${error.message}`)
  if (signal) process.exit(130)
  if (status) process.exit(status)
}

export function stop(sentence) {
  console.error(sentence)
  process.exit(1)
}

/** Installs the packages that the lock file names, unless they are there already. */
export function installPackages() {
  const [major, minor] = process.versions.node.split('.').map(Number)
  if (major < 20 || (major === 20 && minor < 19)) stop(`Orvanta needs Node 20.19 or later; this is ${process.version}.`)
  const lock = createHash('sha256').update(readFileSync('package-lock.json')).digest('hex')
  const mark = 'node_modules/.installed'
  if (existsSync(mark) && readFileSync(mark, 'utf8') === lock) return
  console.log('Installing packages. The first time this can take a few minutes.')
  run('npm', ['ci', '--no-audit', '--no-fund'], { shell: process.platform === 'win32' })
  writeFileSync(mark, lock)
}
