import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { DateTime, parseDate } from '@/base/dates'
import { ServerSettings } from '@/base/ServerSettings'
import { CountryCode, WeekdayId } from '@/domain/entity/constant/settings'
import { DeviceFirmwareInformationData } from '@/domain/entity/device/DeviceFirmwareInformationData'
import { DeviceHardwareInformationData } from '@/domain/entity/device/DeviceHardwareInformationData'
import { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import { DeviceProductInformationData } from '@/domain/entity/device/DeviceProductInformationData'
import { DatastoreError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import { ActivityGoalInformationData } from '@/domain/entity/goal/ActivityGoalInformationData'
import { MultiSportsInformationData } from '@/domain/entity/workout/MultiSportsInformationData'
import { SmoothWorkoutEvent, WorkoutEvent, WorkoutType } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { WorkoutPlanInformationData } from '@/domain/entity/workout/WorkoutPlanInformationData'
import { CooperationServiceId } from '@/gateway/web/CooperationServiceId'
import { CooperationSetting } from '@/gateway/web/CooperationSetting'
import { Visitor } from '@sandbox/cloud/account/Visitor'
import { Refusal } from '@sandbox/cloud/Refusal'
import { withWebManager } from '@sandbox/cloud/withWebManager'
import { writeMeasurementLog, writeMeasurementSummary } from '@sandbox/watch/codec/pulses'
import { writeSimpleDay } from '@sandbox/watch/codec/simpleDay'
import { writeWorkout } from '@sandbox/watch/codec/workout'
import { makeDay } from '@sandbox/watch/life/makeDay'
import { makeWorkout } from '@sandbox/watch/life/makeWorkout'
import type { WebManagerServiceImplement } from './WebManagerServiceImplement'

const { datastore, web, call, run } = withWebManager()
let manager: WebManagerServiceImplement
let user: string
beforeEach(() => void ({ manager, user } = web))

test('who the user is and what is kept for them goes to the servers and back', async () => {
  const profile = await call(manager.getUserInfo, user)
  expect(await call(manager.setUserInfo, Object.assign(profile, { familyName: 'Mori' }))).toMatchObject({
    userId: user,
    familyName: 'Mori',
  })
  const account = await call(manager.setAccount, user, { country: CountryCode.TW })
  expect(await call(manager.getAccount, user)).toEqual(account)
  const config = await call(manager.setApplicationConfig, user, { language: 'ja', weekdayId: 1 })
  expect(await call(manager.getApplicationConfig, user)).toEqual(config)
  expect(await call(manager.getLoginOnetimeKey, user)).toEqual(expect.any(String))

  const setting = await call(manager.setCustomSettings, user, 'never', '7', null, null, 'true')
  expect(await call(manager.getCustomSettings, user, 'never', '7', null, null)).toEqual([setting])
  expect(await call(manager.deleteCustomSettings, user, 'never', '7', null, null, setting.etag!)).toBeNull()

  expect(await call(manager.setRegistrationState, user, true)).toMatchObject({ registrationFlag: true })
  expect(await call(manager.getRegistrationState, user)).toBe(true)
  expect(await call(manager.accountWithdraw, user)).toMatchObject({ registrationFlag: false })
})

test('another service is linked, gets copies of workouts, and is left', async () => {
  const services = await call(manager.getExternalCooperationList, user)
  const strava = services.find(({ serviceId }) => serviceId === CooperationServiceId.STRAVA)!
  const visitor = new Visitor()
  await visitor.open(strava.authorizationURL!)
  const code = new URL(await visitor.send({})).searchParams.get('code')!
  strava.cooperationSetting = Object.assign(new CooperationSetting(), { uploadSyncFlag: true })
  const linked = await call(manager.updateExternalCooperation, user, code, strava)

  const { id } = await addRun('2024-05-01')
  expect(await call(manager.setWorkoutCooperation, user, CooperationServiceId.STRAVA, [id!], null, null)).toMatchObject(
    {
      total: 1,
    },
  )
  await call(manager.getWorkoutCooperation, user, 20, 5, null)
  expect(web.cloud.journal.at(-1)).toMatch(/\?limit=1&offset=0$/)
  expect(await call(manager.cancelWorkoutCooperation, user)).toBeNull()
  expect(await call(manager.deleteExternalCooperation, user, linked)).toBeNull()
})

test('what is published reaches the user', async () => {
  expect(await call(manager.getNotifications, user, 'ja', true)).toMatchObject([{ language: 'ja' }])
  const phone = ['en', 'JP', 'T-27', '1.10', 'iOS', '17.5', 'Orvanta', '1.0.0', null] as const
  expect(await call(manager.getAdvertisements, user, ...phone)).toEqual(expect.any(Array))
  expect(await call(manager.getNews, 'en', 'JP', '2099-01-01', null, null, 1, 0)).toHaveLength(1)
})

test('goals and the body they are for', async () => {
  const goal = Object.assign(new ActivityGoalInformationData(), { goalSteps: 9000, goalDurationDay: 0 })
  const stored = await call(manager.setActivityGoal, user, goal)
  expect(goal).toMatchObject({ date: stored.date, goalDurationDay: 180 })
  expect(await call(manager.getActivityGoals, user, null)).toMatchObject([{ goalSteps: 9000 }])
  const info = { height: 171.5, physicalActivityLevel: 1 }
  await call(manager.setWellnessBasicInfo, user, info)
  expect(await call(manager.getWellnessBasicInfo, user)).toMatchObject(info)
  const person = { dateOfBirth: '1990-01-01', timeZone: 'Asia/Tokyo', sex: 1, ...info }
  const wish = { days: 90, baseWeight: 65, goalWeight: 62, ...person }
  expect((await call(manager.calcActivityGoal, user, wish)).zoneDuration).toBeGreaterThan(0)
  expect(await call(manager.getSupervising, user)).toBeNull()
  expect(await call(manager.getVo2Maxies, user, null)).toEqual([])
})

const startOf = (day: string) => parseDate(`${day}T10:00:00+09:00`)
const addRun = (day: string, members: Partial<WorkoutInformationData> = {}) => {
  const usual = { startDateTime: startOf(day), measurementTime: 3600, distance: 12_000 }
  return call(
    manager.registerWorkout,
    user,
    WorkoutEvent.RUN,
    Object.assign(new WorkoutInformationData(), usual, members),
  )
}

test('workouts and what they add up to', async () => {
  const { RUN } = WorkoutEvent
  const run = await addRun('2024-05-01')
  // Made elsewhere in the meantime: the change is made all the same.
  await call(manager.updateWorkout, user, RUN, Object.assign(run, { name: 'Home', event: RUN, etag: 'old' }))
  expect(await call(manager.getWorkouts, user, RUN, null)).toMatchObject([{ id: run.id, name: 'Home' }])
  const session = Object.assign(new MultiSportsInformationData(), {
    startDateTime: startOf('2024-05-02'),
    measurementTime: 5400,
    distance: 25_750,
  })
  const race = await call(manager.registerMultiSportsWorkout, user, session)
  await call(manager.updateMultiSportsWorkout, user, Object.assign(race, { name: 'Lake' }))
  expect(await call(manager.getMultiSportsWorkouts, user, null)).toMatchObject([{ id: race.id, name: 'Lake' }])

  await call(manager.setWorkoutGoal, user, RUN, { date: '2024-05-01', goalDistanceWeek: 30_000, goalDistanceMonth: 0 })
  const days = { from: '2024-05-01', to: '2024-05-31' }
  expect(await call(manager.getWorkoutGoals, user, RUN, days)).toMatchObject([{ event: RUN, goalDistanceWeek: 30_000 }])

  const members = { name: 'May', event: RUN, startDate: '2024-05-01', endDate: '2024-05-31', distance: 50_000 }
  const plan = Object.assign(new WorkoutPlanInformationData(), members)
  const stored = await call(manager.registerWorkoutPlan, user, plan)
  await call(manager.updateWorkoutPlan, user, Object.assign(stored, { name: 'Spring' }))
  expect(await call(manager.getWorkoutPlans, user, null)).toMatchObject([{ name: 'Spring' }])
  expect(await call(manager.deleteWorkoutPlan, user, stored.id!)).toBeNull()

  expect(await call(manager.deleteWorkout, user, run.id!, RUN)).toBeNull()
  expect(await call(manager.deleteMultiSportsWorkout, user, race.id!)).toBeNull()
  expect(await call(manager.getWorkoutCount, user)).toMatchObject({ total: 0 })
})

test('medals are won, seen and put away', async () => {
  const judge = () => call(manager.calcPersonalRecordsAchievement, user, WeekdayId.MONDAY, null)
  await judge()
  const race = await addRun('2024-05-01', { type: WorkoutType.RACE_HARF, measurementTime: 7000, distance: 21_098 })
  const [medal] = await call(manager.calcPersonalRecordsType, user, race.id!)
  await call(manager.updatePersonalRecord, user, Object.assign(medal, { read: true }))
  const medals = await call(manager.getPersonalRecords, user, null)
  expect(medals.find(({ id }) => id === medal.id)).toMatchObject({ read: true })
  expect(await call(manager.deletePersonalRecord, user, medal.id!)).toBeNull()
  expect(await judge()).toEqual(expect.any(Array))
})

const watch = new DeviceInformationData(
  'pairing',
  Object.assign(new DeviceProductInformationData(), { modelType: 'Q717', destination: '2392' }),
  Object.assign(new DeviceFirmwareInformationData(), { version: '1.10' }),
  Object.assign(new DeviceHardwareInformationData(), { serialNumber: '00020600FAX7177Q' }),
)

test('what a watch recorded is uploaded, and its days come back', async () => {
  const progress: number[] = []
  const upload = (name: 'uploadWorkout' | 'uploadActivity' | 'uploadPulse', ...recorded: Uint8Array[]) =>
    run<unknown>((success, failure) =>
      manager[name](
        user,
        watch,
        new Uint8Array(Buffer.concat(recorded)).buffer,
        success,
        (sent, total) => progress.push(sent / total),
        failure,
      ),
    )
  const date = DateTime.fromISO('2024-05-03', { zone: 'Asia/Tokyo' })
  const { hours, simpleDay } = makeDay({ date, seed: 3 })
  const workout = writeWorkout(makeWorkout({ sport: SmoothWorkoutEvent.RUN, start: date, seed: 1 }))
  expect(await upload('uploadWorkout', workout)).toMatchObject({ event: WorkoutEvent.RUN, id: expect.any(String) })
  expect(progress.at(-1)).toBe(1)
  expect(await upload('uploadActivity', writeSimpleDay(simpleDay))).toBeNull()
  const [{ summary, log }] = hours
  expect(await upload('uploadPulse', writeMeasurementSummary(summary), writeMeasurementLog(log))).toBeNull()
  await expect(upload('uploadPulse', Uint8Array.of(1))).rejects.toMatchObject([
    null,
    { errorCode: WebErrorCode.POST_PULSES_PARSE_ERROR },
  ])

  // A phone that can't say what it is mustn't keep anybody waiting.
  const unknown = vi.spyOn(datastore, 'getUploaderInfo').mockImplementation((success) => success?.(null))
  onTestFinished(() => unknown.mockRestore())
  const nothingStored = { errorCode: DatastoreError.DB_FATAL_ERROR }
  await expect(upload('uploadWorkout', workout)).rejects.toMatchObject([nothingStored, null])

  const day = { date: '2024-05-03' }
  expect(await call(manager.getActivities, user, null)).toMatchObject([day])
  expect(await call(manager.getPulses, user, { from: day.date, to: day.date })).toHaveLength(1)
  const { addedActivities, acceptDatetime } = await call(manager.getSimpleActivitiesDifference, user, null, null)
  expect(addedActivities).toMatchObject([day])
  const next = await call(manager.getActivitiesDifference, user, acceptDatetime!.plus({ minutes: 1 }), null)
  expect(next.addedActivities).toEqual([])
  expect(await call(manager.getWellnessActivitiesDifference, user, null, null)).toMatchObject({
    addedActivities: [day],
  })
  expect(await call(manager.getAGPSData, user)).toHaveProperty('byteLength', 8192)
})

test('a failure is that of the sport', async () => {
  web.cloud.faults.answer('/indoor_bike/', new Refusal(400, 'validation_error'))
  await expect(call(manager.getWorkouts, user, WorkoutEvent.INDOOR_BIKE, null)).rejects.toMatchObject([
    null,
    { errorCode: WebErrorCode.GET_INDOOR_BIKE_WORKOUT_VALIDATION_ERROR },
  ])
})

const named = (name: string) =>
  Object.assign(new DeviceInformationData('', null, null, null), { getDeviceName: () => name })

test('each watch finds its firmware by the way that it can take it', async () => {
  manager.invalidTemporaryAuthentication()
  const byApp = await call(manager.getFirmwareDownloadInfo, named('T-27'), true)
  expect(byApp).toMatchObject({ name: 'T-27 iOS Series', version: '2.00' })
  const byComputer = await call(manager.getFirmwareDownloadInfo, named('RK-400'), false)
  expect(byComputer).toMatchObject({ name: 'RK-600/500/400 Uploader Series' })
  expect(await call(manager.downloadFirmware, byApp.location!)).toHaveProperty('byteLength', byApp.size)

  const none = { errorCode: WebErrorCode.GET_FIRMWARE_DOWNLOAD_INFO_ACQUISITION_ERROR }
  await expect(call(manager.getFirmwareDownloadInfo, named('T-1'), true)).rejects.toMatchObject([null, none])
  const { Download } = ServerSettings
  Object.assign(ServerSettings, { Download: { ...Download, SERVER_PATH: 'https://download.example/list' } })
  const unsafe = { errorCode: WebErrorCode.GET_DOWNLOAD_FIRMWARE_ACQUISITION_ERROR }
  await expect(call(manager.downloadFirmware, byApp.location!)).rejects.toMatchObject([null, unsafe])
})
