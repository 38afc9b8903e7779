import { expect, test } from 'vitest'
import { somebody } from '@sandbox/cloud/somebody'
import { withApp } from '@sandbox/withApp'
import { settle } from './settle'

const { its, datastore, main, web, of } = withApp()

test('the watch becomes hers also where somebody else has just logged out', async () => {
  const { mailAddress, password } = somebody
  const id = web.cloud.addPerson(mailAddress, password)
  const provides = { [Symbol('registry')]: of.registry }
  const page = { __vue_app__: { _context: { provides } } }
  // Any selector finds the page, so settle's wait for a drawn app ends at its first look.
  const frame = { contentDocument: { querySelector: () => page } } as unknown as HTMLIFrameElement
  its.phone.watches.choose('T-67')
  await its.page.run(() => settle(frame, 'T-67'))
  expect(its.phone.watches.chosen.watch.userID).toBe(id)
  expect(await main(datastore.getPairingDeviceInfo, web.user)).toBeNull()
  expect((await main(datastore.getPairingDeviceInfo, id))?.getDeviceName()).toBe('T-67')
})
