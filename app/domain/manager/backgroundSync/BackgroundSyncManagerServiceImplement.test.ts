/*
 * Plays the runner with a fake whose start is answered by hand through `tell`, so calls can be
 * placed before and after the background page is there. The fake and the page's callback write
 * into one log, which therefore shows their order as well.
 */
import { expect, test } from 'vitest'
import type { BackgroundSyncInitializeEventType as PageEvent } from '@/domain/entity/backgroundSync/BackgroundDefine'
import type { BackgroundSyncComponentServiceImplement } from '@/gateway/backgroundSync/BackgroundSyncComponentServiceImplement'
import { BackgroundSyncManagerServiceImplement } from './BackgroundSyncManagerServiceImplement'

test('what is asked before there is a background page waits for it, and keeps its order', () => {
  const log: string[] = []
  let tell!: (event: PageEvent) => void
  const runner: Partial<BackgroundSyncComponentServiceImplement> = {
    initializeSync: (callback) => void (tell = callback),
    startBackgroundSync: () => void log.push('start'),
    stopActivitySync: () => void log.push('stop'),
    setBackgroundSyncPermissionState: (state, confirm) => {
      log.push(`permission ${state}`)
      confirm()
    },
  }
  const manager = new BackgroundSyncManagerServiceImplement(runner as BackgroundSyncComponentServiceImplement)
  const initialize = () => manager.initializeSync((event) => void log.push(`page ${event}`))

  manager.stopActivitySync()
  manager.reset()
  manager.startBackgroundSync()
  manager.setBackgroundSyncPermissionState(0, () => {})
  expect(manager.getBackgroundSyncPermissionState()).toBeUndefined()
  initialize()
  expect(log).toEqual([])
  tell(1)
  // The first `stop` fell to the reset. `splice(0)` also empties the log, so the next check sees
  // new entries only.
  expect(log.splice(0)).toEqual(['start', 'permission 0', 'page 1'])
  expect(manager.getBackgroundSyncPermissionState()).toBe(0)
  manager.stopActivitySync()
  initialize()
  expect(log.splice(0)).toEqual(['stop', 'page undefined'])

  // Event 2 reaches the page but doesn't open the queue, so this `start` keeps waiting. The
  // permission confirmed earlier outlives the reset.
  manager.reset()
  manager.startBackgroundSync()
  initialize()
  tell(2)
  expect(log).toEqual(['page 2'])
  expect(manager.getBackgroundSyncPermissionState()).toBe(0)
})
