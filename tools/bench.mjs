import { readdirSync } from 'node:fs'
import { installBrowser } from './installBrowser.mjs'
import { installPackages } from './prepare.mjs'

installPackages()
installBrowser()
process.env.TZ = 'Asia/Tokyo'
const { loadModule } = await import('./loadModule.mjs')
await loadModule('/sandbox/CallOutsideBrowser.ts')

/**
 * All limits are meant for a machine that does nothing else and on which the yardstick takes so many milliseconds. Times are
 * stated as they would be there.
 */
const QUIET = 4

/** A fixed piece of work, in which the compiler has no part. */
const records = Array.from({ length: 5000 }, (_, count) => ({ count, name: `Run ${count}`, laps: [300, 301, 302] }))
function timeYardstick() {
  const start = performance.now()
  JSON.parse(JSON.stringify(records))
  return performance.now() - start
}

/** What a file answers, and how many times as long as on a quiet machine everything took meanwhile. */
async function measureBeside(measure) {
  const times = []
  const takeTurn = () => times.push(timeYardstick())
  const turns = setInterval(takeTurn, 500)
  const rows = await measure()
  clearInterval(turns)
  // What keeps this process busy all the time has let it have no turn.
  takeTurn()
  // Figures are the quickest of about ten.
  return [rows, times.toSorted((one, other) => one - other)[Math.floor(times.length / 10)] / QUIET]
}

/** Every file right in bench/ measures one promise and answers rows of [what, measured, unit, at most]. */
const [word = ''] = process.argv.slice(2)
const files = readdirSync('bench').filter((file) => file.endsWith('.ts') && file.includes(word))
let kept = true
for (const file of files.toSorted()) {
  const { default: measure } = await loadModule(`/bench/${file}`)
  const [rows, slowness] = await measureBeside(measure)
  console.log(`${file}, while this machine took ${slowness.toFixed(1)} times as long as a quiet one:`)
  for (const [what, measured, unit, limit] of rows) {
    const value = ['ms', 's'].includes(unit) ? measured / slowness : measured
    const isKept = value <= limit
    kept &&= isKept
    const figure = `${value.toPrecision(3)} ${unit}`.padStart(12)
    console.log(`${isKept ? ' ' : '!'} ${what.padEnd(60)}${figure}   at most ${limit} ${unit}`)
  }
}
process.exit(kept ? 0 : 1)
