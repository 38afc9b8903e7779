/*
 * Leaves a machine with a browser alone; otherwise installs Chromium with apt-get as root, or
 * stops and says what is needed.
 */
import { findBrowser, findProgram } from './findBrowser.mjs'
import { run, stop } from './prepare.mjs'

/** The screens are looked at in a real browser. */
export function installBrowser() {
  if (findBrowser()) return
  // Where getuid doesn't exist, as on Windows, undefined isn't 0 either.
  if (!findProgram('apt-get') || process.getuid?.() !== 0) {
    stop('This needs Chromium. Install it, or name its file in the environment: CHROMIUM=/path/to/chromium')
  }
  console.log('Installing Chromium and a font with Japanese and Chinese characters.')
  run('apt-get', ['update', '-qq'])
  run('apt-get', ['install', '-y', '-qq', 'chromium', 'fonts-noto-cjk'], {
    env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
  })
}
