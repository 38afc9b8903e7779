import type { Registry } from '@/base/registry'
import { ask, promised } from '@/gateway/ask'
import { somebody } from '../../cloud/somebody'
import { catalogue } from '../../watch/catalogue'

/** Vue keeps what all components of the page share. */
interface DrawnPage extends Element {
  readonly __vue_app__: { readonly _context: { readonly provides: Readonly<Record<symbol, Registry>> } }
}

/** Somebody may be quicker than the app. */
async function drawn(frame: HTMLIFrameElement): Promise<DrawnPage> {
  for (;;) {
    const page = frame.contentDocument?.querySelector<DrawnPage>('#app')
    if (page?.__vue_app__) return page
    await new Promise(requestAnimationFrame)
  }
}

/** What somebody does in thirteen steps: she logs in, pairs a watch and has seen what is new. The next start shows it. */
export async function settle(app: HTMLIFrameElement, watchName: string): Promise<void> {
  const { provides } = (await drawn(app)).__vue_app__._context
  const registry = provides[Object.getOwnPropertySymbols(provides)[0]]
  const [web, datastore] = [registry.get('webManagerService'), registry.get('datastoreComponentService')]
  await ask(datastore.initialize)
  const userId = await ask(web.authenticationCommonPFWithPassword, somebody.mailAddress, somebody.password)
  await promised(web).saveTemporaryAuthenticationInfo()
  await ask(datastore.setLastLoginUserId, userId)
  await ask(datastore.setInitializeCompleted, true)

  const { pairingId, advertisedName } = catalogue.find(({ name }) => name === watchName)!
  const watch = promised(registry.get('deviceManager'))
  // Somebody else may have logged out since the app has started.
  registry.get('deviceManager').destory()
  await watch.initialize()
  await watch.connect(pairingId, advertisedName)
  // It may have been somebody else's.
  if (registry.get('deviceManager').isAvailableUserIdSetting()) await watch.setUserIdSetting({ userID: userId })
  await watch.savePairing()

  const version = registry.get('VersionService')
  await version.fetchVersion()
  version.updatePrevious()
}
