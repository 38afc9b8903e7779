/*
 * Drives the service behind the bar and the last result, and checks what it does and in which
 * order. The service hands its listeners to a fake use case; the tests call them through tell, as
 * a run of the watch would. The fakes note calls in log, and read variables such as user,
 * needsDataSync and syncWeb at the time of the call, so a test can change them in the middle of a
 * run. act empties the log, sets something off, waits for quiet and returns what was noted.
 * Results are read back from the datastore by user.
 */
import { setImmediate } from 'node:timers/promises'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { DateTime } from '@/base/dates'
import { Deferred, reporting } from '@/base/Deferred'
import { rootScope } from '@/base/Scope'
import { changeLanguage } from '@/base/translation'
import { DataSyncResult } from '@/domain/data/webSync/DataSyncResult'
import type { Step } from '@/domain/data/webSync/DataSyncSteps'
import type { DataSyncUseCaseServiceImplement } from '@/domain/data/webSync/DataSyncUseCaseServiceImplement'
import {
  BackgroundSyncEventType as Event,
  BackgroundSyncFwUpdateEventType as FirmwareEvent,
  BackgroundSyncFwUpdatePhaseType as Phase,
} from '@/domain/entity/backgroundSync/BackgroundDefine'
import { FWUPDATETYPE } from '@/domain/entity/backgroundSync/FWUPDATETYPE'
import { ProcessingStatus as Status } from '@/domain/entity/backgroundSync/ProcessingStatus'
import { SyncResultCode } from '@/domain/entity/backgroundSync/SyncResultCode'
import { SyncResultInformationData } from '@/domain/entity/backgroundSync/SyncResultInformationData'
import { DAOErrorAt, DashboardDAOException } from '@/domain/entity/error/DashboardDAOException'
import {
  DeviceComponentErrorCode,
  DeviceComponentServiceError,
} from '@/domain/entity/error/DeviceComponentServiceError'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import { WebManagerError } from '@/domain/entity/error/WebManagerError'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { AppNotificationServiceImplement } from '@/domain/manager/notification/AppNotificationServiceImplement'
import type { Analytics } from '@/domain/usecase/analytics/Analytics'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { withDatastore } from '@sandbox/phone/database/withDatastore'
import { BackgroundSyncUiManagementServiceImplement } from './BackgroundSyncUiManagementServiceImplement'
import type { BackgroundSyncUseCaseServiceImplement } from './BackgroundSyncUseCaseServiceImplement'

const { its, datastore, main } = withDatastore()

type Listeners = Parameters<BackgroundSyncUseCaseServiceImplement['setEventCallback']>[0]
let tell: Listeners
let service: BackgroundSyncUiManagementServiceImplement
/** What the service does, in its order. */
let log: string[]
let staysConnected: boolean
let needsDataSync: boolean
let user: string
let syncWeb: () => Promise<boolean>

const note =
  <Answer>(what: string, answer?: Answer) =>
  (...given: unknown[]) => {
    // Callbacks are left out. An argument of undefined or null still leaves its space, so a call
    // without a real value reads 'changed ' with a blank at the end, while no argument at all
    // gives the bare name.
    log.push([what, ...given.filter((one) => typeof one !== 'function')].join(' '))
    return answer as Answer
  }
/**
 * The pause between begin and end lets two steps that overlap show up as interleaved lines in the
 * log.
 */
const step = (what: string) => (): Step<DataSyncResult> =>
  reporting(async () => {
    log.push(`${what} begins`)
    await Promise.resolve()
    log.push(`${what} ends`)
    return new DataSyncResult(0, 1)
  })
/**
 * Lets a test give just the members it needs. Anything else is undefined, so a call that nobody
 * expected fails at once.
 */
const fake = <Service>(members: Partial<Service>) => members as Service

beforeEach(async () => {
  log = []
  staysConnected = true
  needsDataSync = true
  user = 'runner'
  syncWeb = () => Promise.resolve(true)
  await changeLanguage('en')
  service = its.page.run(
    () =>
      new BackgroundSyncUiManagementServiceImplement(
        fake<BackgroundSyncUseCaseServiceImplement>({
          setEventCallback: (listeners) => void (tell = listeners),
          startSynchronize: note('watch'),
        }),
        fake<DeviceManagerImplement>({
          isSupportedPermanentConnection: () => staysConnected,
          setFWUpdateNotifyCallback: () => {},
          getPairingInformation: (success) => success?.(null),
        }),
        datastore,
        fake<ApplicationSettingCallServiceImplement>({ getUserId: () => user }),
        fake<Analytics>({ sendException: note('exception'), sendGoogleAnalyticsOfBLEInternalError: note('Bluetooth') }),
        fake<DataSyncUseCaseServiceImplement>({
          getNeedDataSync: () => needsDataSync,
          updateInitialSyncStatus: () => {},
          setNeedDataSync: () => void (needsDataSync = true),
          clearNeedDataSync: () => void (needsDataSync = false),
          syncData: () =>
            reporting(async (notify) => {
              // Reported before syncWeb is asked: 3 of 12 puts the bar at 0.25 when the web runs
              // alone.
              notify({ progress: { done: 3, total: 12 } })
              log.push('all begins')
              const changed = await syncWeb()
              log.push('all ends')
              return changed
            }),
          syncWorkoutData: step('workouts'),
          syncPacemiraActivityData: step('activity'),
          // These three stay out of the log; in an expected list the activity request therefore
          // shows as activity and sleep.
          syncWellnessActivityData: () => reporting(async () => new DataSyncResult()),
          syncBodyConditionData: () => reporting(async () => {}),
          syncActivityGoals: () => reporting(async () => {}),
          syncSleepData: step('sleep'),
        }),
        fake<AppNotificationServiceImplement>({
          makeNotificationContent: () => fake({}),
          pushNotification: () => void log.push('notice'),
          deleteNotification: note('notice removed'),
        }),
        { updateFirmwareInfo: note('firmware'), updatePairingInfo: note('paired') },
      ),
  )
  service.setPostSyncAction(note('changed'))
})

afterEach(() => void vi.useRealTimers())

/** Until everything that was set in motion has come to rest. */
const settle = async () => {
  // Promises chained across several turns need more than one. The immediates keep running under
  // fake timers, since the tests fake only setTimeout and clearTimeout.
  for (let turn = 0; turn < 20; turn++) await setImmediate()
}
const act = async (what: () => void): Promise<string[]> => {
  log = []
  its.page.run(what)
  await settle()
  // This is the live array, not a copy: until the next act replaces it, later calls still appear
  // in a list already returned.
  return log
}
const [progress, event] = ['backgroundSyncProgressCallback', 'backgroundSyncEventTypeCallback'] as const
const [firmware, fail] = ['fwUpdateProgressCallback', 'errorCallback'] as const

test('without a watch that stays connected the web’s data come, when there is reason to', async () => {
  staysConnected = false
  const seen: (number | null)[] = []
  syncWeb = async () => {
    await setImmediate()
    seen.push(service.progress)
    return false
  }
  expect(await act(() => service.start())).toEqual(['all begins', 'all ends', 'changed false'])
  expect(seen).toEqual([0.25])
  expect(service).toMatchObject({ progress: null, getLastUpdate: { date: 'now', result: SyncResultCode.SUCCESS } })
  // The first start has used up the need, so a second one does nothing; pulling asks the web
  // regardless.
  expect(await act(() => service.start())).toEqual([])
  expect(await act(() => service.pullToRefresh())).toEqual(['all begins', 'all ends'])
})

test('what is uploaded while the web’s data come is left to the next time', async () => {
  staysConnected = false
  // The assignment is also the answer, true. The flag goes up while the run is under way, so a
  // service that cleared it only afterwards would lose this upload.
  syncWeb = async () => (needsDataSync = true)
  await act(() => service.start())
  expect(await act(() => service.start())).toContain('all begins')
})

test('before the first synchronisation there is none to show, and one that breaks off is no success', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const nobody = undefined as unknown as string
  for (user of [nobody, 'runner']) {
    await act(() => service.setLastUpdate())
    expect(service.getLastUpdate).toBeNull()
  }
  await act(() => {
    tell[fail]!(null, watchError, null, null)
    tell[event]!(Event.SYNC_FINISH)
  })
  // The end that follows the error must not turn the result into a success.
  expect(service.getLastUpdate).toEqual({ date: 'now', result: SyncResultCode.ERROR })
  user = 'somebody else'
  await act(() => service.setLastUpdate())
  expect(service.getLastUpdate).toBeNull()
})

test('home says that a run has failed after which one has to log in or make room, though the rest of it went through', async () => {
  const result = Object.assign(new SyncResultInformationData(), {
    syncResultCode: SyncResultCode.UNSYNCHRONIZED,
    syncEndDatetime: DateTime.now(),
  })
  // The stored result code is the same each time; errorCode alone decides whether home shows it as
  // it is or as an error.
  for (const [errorCode, shown] of [
    ['50-9000-0001', SyncResultCode.UNSYNCHRONIZED],
    ['70-9000-0503', SyncResultCode.ERROR],
    ['60-9000-0310', SyncResultCode.ERROR],
  ] as const) {
    await main(datastore.setSyncResultInfo, user, Object.assign(result, { errorCode }))
    await act(() => service.setLastUpdate())
    expect(service.getLastUpdate?.result).toBe(shown)
  }
})

test('what the web refuses is told and kept, and another attempt is due', async () => {
  staysConnected = false
  syncWeb = () => Promise.reject(new DashboardDAOException(DAOErrorAt.WEB_ACCESS, WebErrorCode.TIME_OUT_ERROR))
  await act(() => service.start())
  // A success leaves the flag down; here it has to be up again, or the next start would do
  // nothing.
  expect(needsDataSync).toBe(true)
  const [entry] = await main(datastore.getSyncResultInfoList, 'runner', null, 1, 0)
  expect(entry).toMatchObject({ syncResultCode: SyncResultCode.ERROR, errorPhaseCode: 272, errorCode: '50-0030-0001' })
  expect(service.getLastUpdate?.result).toBe(SyncResultCode.ERROR)
})

test('a run that ends under the next user leaves no trace in their history', async () => {
  staysConnected = false
  syncWeb = () => {
    // The user changes before the failure arrives, so writing it under whoever is signed in by
    // then would put it in the wrong history.
    user = 'somebody else'
    return Promise.reject(new DashboardDAOException())
  }
  await act(() => service.start())
  await act(() => service.setLastUpdate())
  expect(service).toMatchObject({ progress: null, getLastUpdate: null })
  expect(await main(datastore.getSyncResultInfoList, user, null, 1, 0)).toEqual([])
})

test('whoever signs in while the former user’s run still waits for the web gets a run of their own', async () => {
  staysConnected = false
  const former = new Deferred<boolean>()
  syncWeb = () => former.promise
  await act(() => service.start())
  ;[user, needsDataSync, syncWeb] = ['somebody else', true, () => Promise.resolve(true)]
  await act(() => service.start())
  // The new user's run waits in line: it begins only when the former one has failed, and the
  // failure doesn't take it along.
  expect(await act(() => former.reject(new DashboardDAOException()))).toEqual([
    'all begins',
    'all ends',
    'changed true',
  ])
  // Just one entry, from the new run; the former user's failure isn't written here.
  expect(await main(datastore.getSyncResultInfoList, user, null, 2, 0)).toHaveLength(1)
})

test('where nobody is signed in, a synchronisation that is asked for doesn’t fail', async () => {
  user = undefined as unknown as string
  await expect(its.page.run(() => service.startWebSync())).resolves.toBeNull()
})

test('a screen that fails with the new data doesn’t make the synchronisation a failure', async () => {
  staysConnected = false
  service.setPostSyncAction(() => {
    throw new Error('A card is broken')
  })
  await act(() => service.start())
  // The action's exception is kept apart from the run: neither the result nor the flag may show
  // it.
  expect([service.getLastUpdate?.result, needsDataSync]).toEqual([SyncResultCode.SUCCESS, false])
})

test('what comes from the web comes one after the other, and all of it only once', async () => {
  expect(
    await act(() => {
      // All four are asked for in the same turn. They run in the order of asking, and the second
      // startWebSync joins the first instead of queueing another run.
      void service.activityWebSync()
      void service.startWebSync()
      void service.startWebSync()
      void service.workoutWebSync()
    }),
  ).toEqual([
    'activity begins',
    'activity ends',
    'sleep begins',
    'sleep ends',
    'all begins',
    'all ends',
    'changed true',
    'workouts begins',
    'workouts ends',
  ])
})

test('a watch that is paired while the web’s data come is read at once', async () => {
  staysConnected = false
  // Never settles, so the web's run is still open when the watch is started; waiting for it would
  // leave the log empty.
  syncWeb = () => new Promise(() => {})
  await act(() => service.start())
  staysConnected = true
  expect(await act(() => service.start())).toEqual(['watch false'])
})

test('a run of the watch fills the bar, names its step, and the web’s data follow', async () => {
  const hear = (percent: number, status: Status) => act(() => tell[progress]!({ progress: percent, status }))
  await act(() => tell[event]!(Event.SYNC_START))
  expect(await hear(40, Status.STATUS_UPLOAD_WORKOUT)).toEqual(['changed '])
  // A run of the watch fills four fifths of the bar: 40 percent gives 0.4 × 0.8 = 0.32.
  expect(service).toMatchObject({ progress: 0.32, syncStatusKey: 'STR_DASHBOARD-122' })
  expect(await act(() => service.start())).toEqual([])
  // The workouts are fetched when the status moves on to GET_ACTIVITY, not at the end; the next
  // report with that status doesn't fetch them again.
  expect(await hear(46, Status.STATUS_GET_ACTIVITY)).toEqual([
    'changed ',
    'workouts begins',
    'workouts ends',
    'changed true',
  ])
  expect(await hear(50, Status.STATUS_GET_ACTIVITY)).toEqual([])
  expect(await act(() => tell[event]!(Event.SYNC_FIRMWARE_UPDATE_EXISTS))).toEqual(['firmware', 'notice'])
  expect(await act(() => tell[event]!(Event.SYNC_FINISH))).toEqual([
    'Bluetooth',
    'all begins',
    'all ends',
    'changed true',
    'changed true',
  ])
  expect(service).toMatchObject({ progress: null, syncStatusKey: null })
  expect(await act(() => service.start())).toEqual(['watch false'])
  // Only what was seen from its start has brought something.
  expect(await act(() => tell[event]!(Event.SYNC_FINISH))).toEqual([])
})

test('what is due on the web follows a run of the watch, and fills the rest of its bar', async () => {
  const run = async (): Promise<string[]> => {
    await act(() => tell[event]!(Event.SYNC_START))
    await act(() => tell[progress]!({ progress: 100, status: Status.STATUS_SYNC_AGPS }))
    return act(() => tell[event]!(Event.SYNC_FINISH))
  }
  const seen: (number | null)[] = []
  syncWeb = async () => {
    await setImmediate()
    seen.push(service.progress)
    return false
  }
  // The first changed passes on the web's answer, the second belongs to the run of the watch and
  // is true whatever the web said.
  expect(await run()).toEqual(['Bluetooth', 'all begins', 'all ends', 'changed false', 'changed true'])
  // The watch at 100 percent has filled 0.8, and the web adds its 3 of 12 in the remaining fifth:
  // 0.8 + 0.25 × 0.2 = 0.85. closeTo allows for rounding.
  expect([...seen, service.progress]).toEqual([expect.closeTo(0.85), null])
  expect(await run()).toEqual([
    'Bluetooth',
    'activity begins',
    'activity ends',
    'sleep begins',
    'sleep ends',
    'changed true',
  ])
  // New workouts may have won medals.
  await act(() => tell[progress]!({ progress: 46, status: Status.STATUS_GET_ACTIVITY }))
  // The report came before this run's start, so what it brought must be remembered across
  // SYNC_START for the whole synchronisation to follow.
  expect(await run()).toContain('all begins')
})

const watchError = new DeviceComponentServiceError(DeviceComponentErrorCode.DID_DISCONNECT_PERIPHERAL)
const webError = (errorCode: WebErrorCode) => Object.assign(new WebManagerError(null, null), { errorCode })

// Each row gives the error of the watch, the error of the web, the bar afterwards and the log.
// Losing the watch ends the run: the bar goes and the due web data follow. A web error leaves the
// bar at 10 percent × 0.8 = 0.08, and nothing is fetched yet.
test.each([
  [
    'the watch is gone',
    watchError,
    null,
    null,
    ['changed false', 'Bluetooth', 'all begins', 'all ends', 'changed true'],
  ],
  ['a service is closed', null, webError(WebErrorCode.COMMON_SYSTEM_MAINTENANCE), 0.08, ['changed false', 'Bluetooth']],
  [
    'the store is full',
    null,
    webError(WebErrorCode.POST_DEVICEDATA_WORKOUTS_WORKOUT_COUNT_LIMIT_EXCEEDED),
    0.08,
    ['changed false', 'Bluetooth'],
  ],
])('%s: the bar goes on only if the run does', async (_, deviceError, error, bar, expected) => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const heard: unknown[] = []
  const stop = rootScope.on('backgroundSyncError', (errors: unknown) => void heard.push(errors))
  await act(() => tell[progress]!({ progress: 10, status: Status.OTHER }))
  const all = await act(() => tell[fail]!(null, deviceError, error, null))
  expect(service.progress).toBe(bar)
  // The error has to be broadcast once by the end of these 300 milliseconds; all still grows
  // meanwhile, so it covers them too.
  await vi.advanceTimersByTimeAsync(300)
  await settle()
  expect(all).toEqual(expected)
  expect(heard).toEqual([{ da: null, de: deviceError, we: error, ba: null }])
  stop()
})

test('the firmware screen follows an update, and returns to the app synchronise again when the watch is back', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const shown: [FWUPDATETYPE, number][] = []
  const report = (...given: [number, Phase, FirmwareEvent?]) => act(() => tell[firmware]!(...given))
  // Nobody has set a firmware listener yet: the reboot check is noted all the same, but no start
  // time is kept.
  await report(100, Phase.FW_UPDATE_PHASE_SEND_UPDATE_START)
  expect(service.isSendRebootCheck()).toBe(true)
  expect(await main(datastore.getFirmUpdateStartDatetime)).toBeNull()

  service.setFWUpdateEvent((...given) => void shown.push(given))
  await report(50, Phase.FW_UPDATE_PHASE_DOWNLOADING)
  await report(30, Phase.FW_UPDATE_PHASE_WRITING)
  await report(100, Phase.FW_UPDATE_PHASE_SEND_UPDATE_START)
  await report(100, Phase.FW_UPDATE_PHASE_DO_FW_UPDATE, FirmwareEvent.FW_UPDATE_EVENT_COMPLETE)
  await report(100, Phase.FW_UPDATE_PHASE_DO_FW_UPDATE, FirmwareEvent.FW_UPDATE_EVENT_NOT_CONNECTED_CRADLE)
  // Five reports, four calls: COMPLETE shows nothing. A reboot is shown with 0 although 100 was
  // reported.
  expect(shown).toEqual([
    [FWUPDATETYPE.FW_UPDATE_NEW_DOWNROADING, 50],
    [FWUPDATETYPE.FW_UPDATE_NEW_WRITING, 30],
    [FWUPDATETYPE.FW_UPDATE_NEW_REBOOT, 0],
    [FWUPDATETYPE.FW_UPDATE_NEW_NOT_CONNECT, 0],
  ])
  expect(await main(datastore.getFirmUpdateStartDatetime)).not.toBeNull()

  // updateNotify is the counterpart of the reports above: it passes on the version and removes the
  // start time they left.
  expect(await act(() => service.updateNotify('1.10'))).toEqual(['paired 1.10', 'notice removed 0'])
  expect(await main(datastore.getFirmUpdateStartDatetime)).toBeNull()
})
