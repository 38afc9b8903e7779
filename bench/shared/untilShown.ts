import type { Page } from 'playwright-core'

/** The processor of a cheap phone takes so many times as long as a desk's. */
export const slower = 6

/** Runs in the page: says how many milliseconds after its load or a touch it has painted what the selector finds. */
function tellWhenShown([selector, event]: readonly [selector: string, event: Start]): void {
  const isThere = (): boolean => document.querySelector(selector) !== null
  const lookFrom = (start: number): number =>
    requestAnimationFrame(() => {
      const { port1, port2 } = new MessageChannel()
      const tell = (): void => {
        port1.close()
        performance.mark('shown')
        console.log('shown after', performance.now() - start)
      }
      // The message arrives when this frame is painted. A busy page paints one more before it hands it over.
      const next = isThere() ? requestAnimationFrame(tell) : 0
      port1.onmessage = () => {
        cancelAnimationFrame(next)
        if (isThere()) tell()
        else lookFrom(start)
      }
      port2.postMessage(null)
    })
  if (event === 'load') lookFrom(0)
  else addEventListener(event, ({ timeStamp }) => lookFrom(timeStamp), { capture: true, once: true })
}

type Start = 'load' | 'click' | 'pointerup'

/** In microseconds; `tdur` is how long the processor worked, without what else the machine did meanwhile. */
type Traced = { name: string; pid: number; tid: number; ts: number; dur: number; tdur: number }

/**
 * Milliseconds until a slow phone has painted what the selector finds: the page works so many times as long, and waits as
 * long as here.
 */
export async function untilShown(
  page: Page,
  selector: string,
  event: Start,
  act: () => Promise<unknown>,
): Promise<number> {
  const browser = page.context().browser()!
  await (event === 'load'
    ? page.addInitScript(tellWhenShown, [selector, event] as const)
    : page.evaluate(tellWhenShown, [selector, event] as const))
  await browser.startTracing(undefined, { categories: ['toplevel', 'blink.user_timing'] })
  // The page tells by itself: whoever keeps asking it slows it down.
  const told = page.waitForEvent('console', (one) => one.text().startsWith('shown after'))
  const [message] = await Promise.all([told, act()])
  const { traceEvents } = JSON.parse((await browser.stopTracing()).toString()) as { traceEvents: Traced[] }
  const time = Number(message.text().split(' ')[2])
  const end = traceEvents.find(({ name }) => name === 'shown')!
  const start = end.ts - time * 1000
  let longer = 0
  for (const { name, pid, tid, ts, dur, tdur } of traceEvents) {
    if (name !== 'ThreadControllerImpl::RunTask' || pid !== end.pid || tid !== end.tid || !dur) continue
    const part = (Math.min(ts + dur, end.ts) - Math.max(ts, start)) / dur
    if (part > 0) longer += part * (slower * tdur - dur)
  }
  return time + longer / 1000
}
