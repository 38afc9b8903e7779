import type { Operation } from '@/gateway/web/WebComponentFrame'
import { WebComponentServiceImplement } from '@/gateway/web/WebComponentServiceImplement'
import { localServerSettings } from './serverSettings'
import { serveUser } from './serveUser'

/** The app's way to the web with servers behind it, for tests. */
export async function serveComponent({
  timeout = 5000,
  ...options
}: Parameters<typeof serveUser>[0] & { timeout?: number } = {}) {
  const served = await serveUser(options)
  const token = served.cloud.issueToken(served.user)
  const component = new WebComponentServiceImplement()
  const { CommonPF, Orvanta, Wellness } = localServerSettings(served.address)
  component.settingWebAccess(
    timeout,
    CommonPF.SERVER_PATH,
    CommonPF.CLIENT_ID,
    CommonPF.CLIENT_SECRET,
    Orvanta.SERVER_PATH,
    Wellness.SERVER_PATH,
  )

  /** Calls an operation for the user. A failure rejects with its `WebComponentServiceError`. */
  function call<Given extends unknown[], Result>(
    operation: Operation<Given, Result>,
    ...given: Given
  ): Promise<Result> {
    return new Promise((resolve, reject) => operation(token, served.user, ...given, resolve, reject))
  }
  return { ...served, component, token, call }
}
