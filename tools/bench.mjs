import { readdirSync } from 'node:fs'
import { installPackages } from './prepare.mjs'

installPackages()
process.env.TZ = 'Asia/Tokyo'
const { createServer } = await import('vite')

/** Every file in bench/ measures one promise and answers rows of [what, measured, unit, at most]. */
// Whoever edits files meanwhile must not restart it.
const watch = { ignored: () => true }
const server = await createServer({ logLevel: 'error', server: { middlewareMode: true, watch } })
let kept = true
for (const file of readdirSync('bench').toSorted()) {
  const { default: measure } = await server.ssrLoadModule(`/bench/${file}`)
  for (const [what, measured, unit, limit] of await measure()) {
    const isKept = measured <= limit
    kept &&= isKept
    const figure = `${measured.toPrecision(3)} ${unit}`.padStart(12)
    console.log(`${isKept ? ' ' : '!'} ${what.padEnd(60)}${figure}   at most ${limit} ${unit}`)
  }
}
await server.close()
process.exit(kept ? 0 : 1)
