/*
 * Checks that the bar asks for notices and firmware when it is made, and asks for the firmware
 * again after an event.
 */
import { expect, test, vi } from 'vitest'
import { Scope } from '@/base/Scope'
import { TabControlController } from './TabControlController'

test('the badge follows what is known of the firmware', () => {
  const known = { watch: 100, web: 100 }
  const firmware = {
    updateNoticeFlag: false,
    getFirmwareUpdateFlagChecked: () => void (firmware.updateNoticeFlag = known.watch < known.web),
  }
  const notices = { getNoticeFlagChecked: vi.fn() }
  const page = new Scope()
  const bar = new TabControlController(notices, firmware, new Scope(page))
  expect([bar.hasNewFirmware, notices.getNoticeFlagChecked.mock.calls.length]).toEqual([false, 1])
  known.web = 101
  // The event starts in the parent scope and must reach the bar's scope inside it.
  page.broadcast('is-update-firmware')
  expect(bar.hasNewFirmware).toBe(true)
})
