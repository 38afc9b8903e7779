import { findFreePort } from './findFreePort.mjs'

/** One reader's part of `screens.mjs`, which starts one of these for each language. */
const [language, folder, ...words] = process.argv.slice(2)
process.env.PORT = String(await findFreePort())
const { loadModule } = await import('./loadModule.mjs')
const { walk } = await loadModule('/e2e/screens/walk.ts')
process.send(await walk(language, folder, words), () => process.exit())
