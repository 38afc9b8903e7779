/*
 * Walks through the app in several languages at once, each in a process of its own, and gathers
 * the pictures into an album. Arguments that are languages choose the readers, or all of them if
 * none is given; other words go on to each walk.
 */
import { fork } from 'node:child_process'
import { mkdirSync, rmSync } from 'node:fs'
import { resolve } from 'node:path'
import { installBrowser } from './installBrowser.mjs'
import { installPackages } from './prepare.mjs'
import { writeAlbum } from './writeAlbum.mjs'

installPackages()
installBrowser()
// The forked walks inherit it, so times don't depend on the machine's zone.
process.env.TZ = 'Asia/Tokyo'

const languages = ['en', 'fr-CA', 'ja', 'zh-TW']
const given = process.argv.slice(2)
const words = given.filter((word) => !languages.includes(word))
const readers = languages.filter((language) => given.includes(language))

const folder = resolve('.sandbox/album')
rmSync(folder, { recursive: true, force: true })
mkdirSync(folder, { recursive: true })

/** Everything that somebody who reads that language comes to see. */
const walk = (language) =>
  new Promise((done, fail) => {
    const walker = fork('tools/walkScreens.mjs', [language, folder, ...words])
    walker.once('message', done)
    // After the message the promise is settled, and a later exit changes nothing.
    walker.once('exit', (code) => code && fail(new Error(`The walk in ${language} ended early.`)))
  })

const sights = (await Promise.all((readers.length ? readers : languages).map(walk))).flat()
const flaws = writeAlbum(folder, sights)
for (const line of flaws) console.log(line)
if (flaws.length) process.exitCode = 1
const count = sights.reduce((sum, { pictures }) => sum + pictures.length, 0)
console.log(`\n${count} pictures, ${flaws.length} findings: file://${folder}/index.html`)
