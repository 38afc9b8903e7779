import type { Cloud } from '@sandbox/cloud/Cloud'
import type { PhonePage } from '@sandbox/phone/Phone'
import { decideOnCloud, decideOnPage, type Decide } from './fates'

interface Work {
  /** Enters something, each time anew, and gives what stores it. */
  readonly prepare: () => Promise<() => Promise<unknown>>
  /** What must hold once it is stored. */
  readonly check: () => Promise<unknown>
}

/**
 * Lets somebody store what she has entered, and notes the calls to the phone and to the servers. Then breaks each of
 * them, before or after it is done. Whoever hears of a failure tries again.
 */
export async function breakEachSave(page: PhonePage, cloud: Cloud, { prepare, check }: Work): Promise<void> {
  let decide: Decide = () => {}
  decideOnCloud(cloud, (call) => decide(call))
  decideOnPage(page, (call) => decide(call))
  const calls: string[] = []
  const store = await prepare()
  decide = ({ name }) => void calls.push(name)
  await store()
  decide = () => {}
  await check()
  // What only asks leaves nothing behind.
  const fatesOf = (name: string) => (/^GET |\.get/.test(name) ? (['refused'] as const) : (['refused', 'lost'] as const))
  const cases = calls.flatMap((name, at) => fatesOf(name).map((fate) => ({ at, fate })))
  for (const { at, fate } of cases) {
    const storeAgain = await prepare()
    let count = 0
    decide = () => (count++ === at ? fate : undefined)
    const isStored = await storeAgain().then(
      () => true,
      () => false,
    )
    decide = () => {}
    try {
      if (!isStored) await storeAgain()
      await check()
    } catch (error) {
      throw new Error(`${fate} in call ${at + 1} of ${calls.length}, ${calls[at]}`, { cause: error })
    }
  }
}
