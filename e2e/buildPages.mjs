import { build } from 'vite'

// The compilers read from the environment, once, whether they write for developers: hence a process of its own.
const [outDir, ...input] = process.argv.slice(2)
await build({ logLevel: 'error', build: { outDir, manifest: true, rolldownOptions: { input } } })
// Last the app's own pages, in the same pieces as in a release.
await build({ logLevel: 'error', build: { outDir, emptyOutDir: false } })
