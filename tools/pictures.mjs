/*
 * Draws the app's pictures and writes each to its file, once the packages that the drawing needs
 * are installed.
 */
import { writeFileSync } from 'node:fs'
import { installPackages } from './prepare.mjs'

installPackages()
const { loadModule } = await import('./loadModule.mjs')
const { pictureFiles } = await loadModule('/tools/pictures/files.ts')

const files = await pictureFiles()
for (const [file, text] of files) writeFileSync(file, text)
console.log(`${files.length} pictures stand in resource/img/.`)
process.exit()
