import type { Page } from 'playwright-core'

/** Milliseconds for which a page works meanwhile, without what else the machine does. */
export async function workOf(page: Page, act: () => Promise<unknown>): Promise<number> {
  const tools = await page.context().newCDPSession(page)
  await tools.send('Performance.enable', { timeDomain: 'threadTicks' })
  const worked = async (): Promise<number> => {
    const { metrics } = await tools.send('Performance.getMetrics')
    return metrics.find(({ name }) => name === 'TaskDuration')!.value * 1000
  }
  const before = await worked()
  await act()
  const time = (await worked()) - before
  await tools.detach()
  return time
}

/** The same for this process, in which the simulated phone, its watch and the servers run as well. */
export async function ownWorkOf(act: () => Promise<unknown>): Promise<number> {
  const before = process.cpuUsage()
  await act()
  const { user, system } = process.cpuUsage(before)
  return (user + system) / 1000
}
