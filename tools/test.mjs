import { findBrowser, findProgram } from './findBrowser.mjs'
import { installPackages, run, stop } from './prepare.mjs'

installPackages()
if (!findBrowser()) installBrowser()
run(process.execPath, ['tools/check.mjs'])
run(process.execPath, ['node_modules/vitest/vitest.mjs', 'run', ...process.argv.slice(2)])

/** The roads are walked in a real browser. */
function installBrowser() {
  if (!findProgram('apt-get') || process.getuid?.() !== 0) {
    stop('The tests need Chromium. Install it, or name its file: CHROMIUM=/path/to/chromium npm test')
  }
  console.log('Installing Chromium and a font with Japanese and Chinese characters.')
  run('apt-get', ['update', '-qq'])
  run('apt-get', ['install', '-y', '-qq', 'chromium', 'fonts-noto-cjk'], {
    env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
  })
}
