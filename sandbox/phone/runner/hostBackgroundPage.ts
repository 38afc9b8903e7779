import { Registry } from '@/base/registry'
import { background } from '@bgsync/module'
import type { TransferSteps } from '@bgsync/steps/TransferSteps'
import type { Phone, PhonePage } from '@sandbox/phone/Phone'

const ignore = (): void => {}

/**
 * From now on the phone loads the background page into this process whenever its runner wants it, as the main page's shell
 * does in a browser. Only for files with a world of their own: the pages share it.
 */
export function hostBackgroundPage(
  phone: Phone,
  main: PhonePage,
  loaded: (page: PhonePage) => void = ignore,
  steps?: TransferSteps['all'],
): void {
  const resultCallback = (type: string, json?: string) =>
    nativeShell.exec(ignore, ignore, 'ResultChannel', type, [json])
  Object.assign(globalThis, { android: { resultCallback } })

  function load(): void {
    const page = phone.openPage('background')
    loaded(page)
    // Commands to one page must not reach those that were there before.
    const window = new EventTarget()
    const hear = (command: unknown) => window.dispatchEvent(new MessageEvent('message', { data: command }))
    page.exec(hear, ignore, 'ResultChannel', 'listen', [])
    page.run(() => {
      Object.assign(globalThis, { window })
      const registry = new Registry(background)
      if (steps) registry.put('transferSteps', { all: steps })
      registry.get('syncUsecaseService')
    })
  }
  main.exec(load, ignore, 'ResultChannel', 'show', [])
}
