import { beforeEach } from 'vitest'
import { ask, type Operation } from '@/gateway/ask'
import { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import type { PhonePage } from '@sandbox/phone/Phone'
import { withDatabase } from './withDatabase'

type Act<Result> = (success: (result: Result) => void, failure: (...errors: unknown[]) => void) => void

/** Gives each test of a file a phone of its own, and the app's way to its open database as either of the two pages. */
export function withDatastore() {
  const { its, call } = withDatabase()
  const datastore = new DatastoreComponentServiceImplement()
  let second: PhonePage
  beforeEach(() => {
    second = its.phone.openPage('background')
    second.exec(
      () => {},
      () => {},
      'DatastoreComponent',
      'openDatabase',
      [],
    )
  })
  const as =
    (page: () => PhonePage) =>
    <Given extends unknown[], Result>(operation: Operation<Given, Result>, ...given: Given) =>
      page().run(() => ask(operation, ...given))

  /** For whatever has its callbacks in places of their own. Rejects with all that the second is told. */
  const run = <Result>(act: Act<Result>, page = its.page): Promise<Result> =>
    new Promise((resolve, reject) => page.run(() => act(resolve, (...errors) => reject(errors))))
  return { its, call, datastore, main: as(() => its.page), background: as(() => second), run }
}
