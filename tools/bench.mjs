import { readdirSync } from 'node:fs'
import { installBrowser } from './installBrowser.mjs'
import { installPackages } from './prepare.mjs'

installPackages()
installBrowser()
process.env.TZ = 'Asia/Tokyo'
const { loadModule } = await import('./loadModule.mjs')
await loadModule('/sandbox/CallOutsideBrowser.ts')

/** Every file in bench/ measures one promise and answers rows of [what, measured, unit, at most]. */
const [word = ''] = process.argv.slice(2)
const files = readdirSync('bench').filter((file) => file.includes(word))
let kept = true
for (const file of files.toSorted()) {
  const { default: measure } = await loadModule(`/bench/${file}`)
  for (const [what, measured, unit, limit] of await measure()) {
    const isKept = measured <= limit
    kept &&= isKept
    const figure = `${measured.toPrecision(3)} ${unit}`.padStart(12)
    console.log(`${isKept ? ' ' : '!'} ${what.padEnd(60)}${figure}   at most ${limit} ${unit}`)
  }
}
process.exit(kept ? 0 : 1)
