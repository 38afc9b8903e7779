/*
 * Sets up servers and a signed-in app before each test and takes them down after it. The hooks
 * point the shared ServerSettings at the local servers, open a manager, sign in, and later put the
 * settings back.
 */
import { afterEach, beforeEach } from 'vitest'
import { ServerSettings } from '@/base/ServerSettings'
import type { Operation } from '@/domain/manager/web/operation'
import { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import { WebComponentServiceImplement } from '@/gateway/web/WebComponentServiceImplement'
import { withDatastore } from '@sandbox/phone/database/withDatastore'
import { localServerSettings } from './serverSettings'
import { serveUser } from './serveUser'

type Served = Awaited<ReturnType<typeof serveUser>> & { manager: WebManagerServiceImplement }

/** Gives each test of a file a phone on which somebody is signed in, servers, and the app's manager of them. */
export function withWebManager(options?: Parameters<typeof serveUser>[0]) {
  const { its, datastore, main, background, run } = withDatastore()
  // Filled in place by beforeEach, so a test file may take `web` apart from the result at once,
  // but its members exist only when a test runs.
  const web = {} as Served
  // A shallow copy is enough to restore from, because CommonPF gets replaced below and not
  // altered.
  const usual = { ...ServerSettings }

  const open = (): WebManagerServiceImplement =>
    new WebManagerServiceImplement(new WebComponentServiceImplement(), datastore)

  // Puts the operation's callbacks after the given arguments and makes a promise of them.
  const call = <Given extends unknown[], Result>(operation: Operation<Given, Result>, ...given: Given) =>
    run<Result>((...callbacks) => operation(...given, ...callbacks))

  beforeEach(async () => {
    const served = await serveUser(options)
    const { CommonPF, ...settings } = localServerSettings(served.address)
    // Every local cloud signs as the same issuer.
    Object.assign(ServerSettings, settings, { CommonPF: { ...CommonPF, ISSUER: usual.CommonPF.ISSUER } })
    // The manager is opened once the settings point to the local servers.
    Object.assign(web, served, { manager: open() })
    await call(web.manager.authenticationCommonPFWithPassword, 'runner@example.com', 'long-way-up')
    await run((...callbacks) => web.manager.saveTemporaryAuthenticationInfo(...callbacks))
  })
  afterEach(async () => {
    Object.assign(ServerSettings, usual)
    await web.stop()
  })
  return { its, datastore, main, background, web, open, run, call }
}
