import { cp } from 'node:fs/promises'
import vue from '@vitejs/plugin-vue'
import { FileSystemIconLoader } from 'unplugin-icons/loaders'
import icons from 'unplugin-icons/vite'
import { defineConfig, type Plugin } from 'vite'
import { localServerSettings } from './sandbox/cloud/serverSettings.ts'
import { sandbox } from './sandbox/plugin.ts'
import { contentPolicy } from './tools/contentPolicy.ts'
import { readServerSettings } from './tools/readServerSettings.ts'

const port = Number(process.env.PORT ?? 4700)
/** A release names the file with its servers and its client; without one the app looks for the local cloud. */
const settingsFile = process.env.ORVANTA_SERVER_SETTINGS
const serverSettings = settingsFile
  ? readServerSettings(settingsFile)
  : localServerSettings(`http://localhost:${port}/cloud`)

export const alias = Object.fromEntries(
  Object.entries({ '@': 'app', '@bgsync': 'bgsync', '@sandbox': 'sandbox' }).map(([name, folder]) => [
    name,
    new URL(folder, import.meta.url).pathname,
  ]),
)
export const define = { __SERVER_SETTINGS__: JSON.stringify(serverSettings) }
/** What the icon set lacks, drawn in its style: `~icons/own/run`. */
const own = FileSystemIconLoader(new URL('app/ui/shared/icon', import.meta.url).pathname)
export const pagePlugins = () => [
  vue(),
  icons({ compiler: 'vue3', scale: 1, defaultClass: 'ico', customCollections: { own } }),
]

/** Pictures, pages and definitions that the app opens by their path; the texts are part of the scripts. */
const copyResources: Plugin = {
  name: 'orvanta-resources',
  apply: 'build',
  writeBundle: ({ dir }) =>
    cp('resource', `${dir}/resource`, { recursive: true, filter: (path) => !path.includes('i18n') }),
}

export default defineConfig({
  base: './',
  publicDir: false,
  resolve: { alias },
  define,
  plugins: [
    ...pagePlugins(),
    contentPolicy(serverSettings),
    sandbox(process.env.ORVANTA_SANDBOX ?? '.sandbox'),
    copyResources,
  ],
  server: {
    host: '127.0.0.1',
    port,
    strictPort: true,
    warmup: { clientFiles: ['app/main.ts', 'app/ui/**/*.vue', 'bgsync/main.ts', 'sandbox/phone/page/!(*.test).ts'] },
  },
  optimizeDeps: { entries: ['index.html', 'background.html', 'sandbox/phone/page/index.html', 'app/ui/**/*.vue'] },
  build: { target: 'es2022', rolldownOptions: { input: ['index.html', 'background.html'] } },
})
