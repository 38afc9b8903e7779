import type { Services } from '@/base/registry'
import { promised } from '@/gateway/ask'
import { withApp } from './withApp'

/** The same as `withApp`, for somebody who edits the settings of a watch. */
export function withWatchSettings() {
  const app = withApp()
  const { its, of, press, shown } = app

  const run = <Result>(act: () => Result): Result => its.page.run(act)
  const get = <Name extends keyof Services>(name: Name): Services[Name] => run(() => of.registry.get(name))

  async function pair(name: string): Promise<void> {
    const { pairingId, advertisedName } = its.phone.watches.choose(name)
    // The oldest watches had no settings at first.
    if (name === 'RK-400') its.phone.watches.chosen.watch.firmware.version = '1.40'
    const watch = promised(get('deviceManager'))
    await run(() => watch.connect(pairingId, advertisedName))
    await run(() => watch.savePairing())
  }

  /** Presses OK in whatever dialogs come. */
  async function agreeing<Result>(act: () => Promise<Result>): Promise<Result> {
    let isDone = false
    const done = run(act).finally(() => (isDone = true))
    while (!isDone) {
      if (shown().some(({ buttons }) => buttons[0]?.title === 'OK')) await press('OK')
      await new Promise(setImmediate)
    }
    return done
  }

  return { ...app, run, get, pair, agreeing }
}
