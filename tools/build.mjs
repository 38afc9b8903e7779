/*
 * Installs the packages first and only then imports Vite, since a static import would be resolved
 * before that.
 */
import { installPackages } from './prepare.mjs'

installPackages()
const { build } = await import('vite')

await build({ logLevel: 'warn' })
console.log('The bundle for a native shell stands in dist/.')
if (!process.env.ORVANTA_SERVER_SETTINGS) {
  console.log(
    'It looks for its servers on this machine. For a release: ORVANTA_SERVER_SETTINGS=servers.json npm run build',
  )
}
