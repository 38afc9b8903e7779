import { beforeEach, vi } from 'vitest'
import type { Services } from '@/base/registry'
import { UserInformationData } from '@/domain/entity/account/UserInformationData'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import { promised } from '@/gateway/ask'
import { hostBackgroundPage } from '@sandbox/phone/runner/hostBackgroundPage'
import { withApp } from './withApp'

/** The same as `withApp`, for somebody who has paired a watch and whose phone synchronises with it by itself. */
export function withPairedWatch() {
  const app = withApp()
  const { its, main, datastore, web, of } = app
  /** The screens that were opened; "back" for a return. */
  const opened: string[] = []
  let isSynchronizing: Promise<void> | undefined

  const run = <Result>(act: () => Result): Result => its.page.run(act)
  const get = <Name extends keyof Services>(name: Name): Services[Name] => run(() => of.registry.get(name))

  beforeEach(() => {
    vi.stubGlobal('document', new EventTarget())
    opened.length = 0
    isSynchronizing = undefined
    const open = (screen: string) => void opened.push(screen)
    const history = {
      push: open,
      replace: open,
      pop: () => open('back'),
      isHere: () => true,
      visit: () => history,
    } as ViewHistoryUseCaseServiceImplement
    of.registry.put('viewHistoryUseCaseService', history)
    hostBackgroundPage(its.phone, its.page)
  })

  /** Ends when the phone may synchronise with it. */
  async function pair(name: string): Promise<void> {
    const { pairingId, advertisedName } = its.phone.watches.choose(name)
    await main(datastore.setUserInfo, Object.assign(new UserInformationData(), { userId: web.user }))
    const watch = promised(get('deviceManager'))
    await run(() => watch.connect(pairingId, advertisedName))
    await run(() => watch.savePairing())
    if (!get('deviceManager').isSupportedPermanentConnection()) return run(() => watch.disconnect())
    await (isSynchronizing ??= startSynchronizing())
  }

  /** Hears when there is a background page, and when that has looked for the watch. */
  function startSynchronizing(): Promise<void> {
    get('BackgroundSyncUiManagementService')
    const sync = get('backgroundSyncUseCaseService')
    let events = 0
    return new Promise((resolve) => run(() => sync.initializeSync(() => ++events === 2 && resolve())))
  }

  return { ...app, run, get, pair, opened }
}
