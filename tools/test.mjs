/*
 * Runs the checks and, only if they succeed, the tests with the given arguments.
 */
import { installBrowser } from './installBrowser.mjs'
import { installPackages, run } from './prepare.mjs'

installPackages()
installBrowser()
run(process.execPath, ['tools/check.mjs'])
run(process.execPath, ['node_modules/vitest/vitest.mjs', 'run', ...process.argv.slice(2)])
