/*
 * Writes the watch setting definitions into an emptied folder. All texts are computed before the
 * old folder goes, so an error in them leaves it as it was.
 */
import { mkdirSync, rmSync, writeFileSync } from 'node:fs'
import { installPackages } from './prepare.mjs'

installPackages()
const { loadModule } = await import('./loadModule.mjs')
const { definitionFiles } = await loadModule('/tools/watchSettings/files.ts')

const folder = 'resource/device-setting'
const files = Object.entries(definitionFiles())
rmSync(folder, { recursive: true, force: true })
mkdirSync(folder)
for (const [name, text] of files) writeFileSync(`${folder}/${name}`, text)
console.log(`${files.length} files stand in ${folder}/.`)
process.exit()
