import { loadModule } from './loadModule.mjs'

/** One reader's part of `screens.mjs`, which starts one of these for each language. */
const [language, folder, ...words] = process.argv.slice(2)
const { walk } = await loadModule('/e2e/screens/walk.ts')
process.send(await walk(language, folder, words), () => process.exit())
