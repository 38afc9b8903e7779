import { build } from 'vite'

// The compilers read from the environment, once, whether they write for developers: hence a process of its own.
const [outDir, ...input] = process.argv.slice(2)
await build({ logLevel: 'error', build: { outDir } })
await build({
  logLevel: 'error',
  build: { outDir, emptyOutDir: false, manifest: true, rolldownOptions: { input } },
})
