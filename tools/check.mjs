/*
 * Runs the type check, the linter and the format check side by side and fails if one of them does.
 */
import { spawn } from 'node:child_process'
import { installPackages } from './prepare.mjs'

installPackages()

const checks = [
  ['node_modules/vue-tsc/bin/vue-tsc.js', '--noEmit'],
  ['node_modules/oxlint/bin/oxlint', '-c', 'oxlint.config.mjs'],
  ['node_modules/oxfmt/bin/oxfmt', '--check'],
]
const codes = await Promise.all(
  checks.map(
    (command) => new Promise((resolve) => spawn(process.execPath, command, { stdio: 'inherit' }).on('close', resolve)),
  ),
)
// A check ended by a signal gives null, which fails too.
if (codes.some((code) => code !== 0)) process.exitCode = 1
