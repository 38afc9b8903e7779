import { join } from 'node:path'
import { afterEach, beforeEach } from 'vitest'
import { Phone, type PhonePage } from '@sandbox/phone/Phone'
import { temporaryFolder } from '@sandbox/temporaryFolder'

/** Gives each test of a file a phone of its own, and the ways to its open database. */
export function withDatabase() {
  const its = {} as { folder: string; phone: Phone; page: PhonePage }

  const call = <Answer>(action: string, ...args: unknown[]): Promise<Answer> =>
    new Promise((resolve, reject) =>
      its.page.exec((answer) => resolve(answer as Answer), reject, 'DatastoreComponent', action, args),
    )
  /** For the actions that answer text of JSON. */
  const read = async <Answer>(action: string, ...args: unknown[]): Promise<Answer> =>
    JSON.parse(await call<string>(action, ...args)) as Answer

  async function turnOn(): Promise<void> {
    its.phone = new Phone({ database: join(its.folder, 'phone.sqlite') })
    its.page = its.phone.openPage('main')
    await call('openDatabase')
  }

  beforeEach(async () => {
    its.folder = temporaryFolder()
    await turnOn()
  })
  afterEach(() => its.phone.turnOff())
  return { its, call, read, turnOn }
}
