/*
 * Drives `MapUseCaseServiceImplement` through a registry, with a datastore beneath it and a local
 * cloud behind its `MapProvider`. `start` builds a new service over the same datastore, and its
 * `draw` answers what a `SeenCanvas` has noted, in order: a kept picture, the bare ground, a map
 * with the beginning of its key, or a failure. These lists tell which steps of `drawStaticMap`
 * were taken.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { Registry } from '@/base/registry'
import { CachedMapType } from '@/domain/entity/workout/CachedMapType'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { Faults } from '@sandbox/cloud/Faults'
import { Refusal } from '@sandbox/cloud/Refusal'
import { serveCloud } from '@sandbox/cloud/serveCloud'
import { localServerSettings } from '@sandbox/cloud/serverSettings'
import { withDatastore } from '@sandbox/phone/database/withDatastore'
import { MapMessage, StaticMapKind } from './MapDataDefinitions'
import { MapProvider } from './MapProvider'
import type { RouteCanvas } from './MapUseCaseServiceImplement'
import map from './module'

const { its, datastore, main } = withDatastore()
let served: Awaited<ReturnType<typeof serveCloud>>
let workoutId: number
/**
 * Read anew at each `getLanguage`, so a change also reaches a service that has already started.
 */
let language = 'ja'

beforeEach(async () => {
  served = await serveCloud()
  workoutId = await main(datastore.registerWorkoutInfo, 'runner', new WorkoutInformationData())
  // The service is given up a hundred times sooner.
  const timeout = AbortSignal.timeout.bind(AbortSignal)
  // The real function was bound beforehand; looked up in here it would be this mock, which would
  // call itself without end.
  vi.spyOn(AbortSignal, 'timeout').mockImplementation((milliseconds) => timeout(milliseconds / 100))
})
afterEach(async () => {
  language = 'ja'
  vi.restoreAllMocks()
  await served.stop()
})

/** Notes what a person sees, one after the other. */
class SeenCanvas implements RouteCanvas {
  readonly locations = [35, 35.1].map((lat) => ({ lat, lon: 139 }))
  readonly width = 342
  readonly height = 148
  readonly thumbnal = false
  readonly seen: string[] = []

  constructor(private readonly encoded: string) {}

  /**
   * With false, a failed request would not be tried again.
   */
  isInUse = () => true
  /**
   * Four letters are enough to show that the language and its token were cut off before the
   * picture was drawn.
   */
  drawPicture = async (url: string) => void this.seen.push(url.slice(0, 4))
  drawRoute: RouteCanvas['drawRoute'] = async (still) =>
    void this.seen.push(still ? `map, key ${new URL(still.address).searchParams.get('key')!.slice(0, 7)}` : 'ground')
  toJPEG = () => this.encoded
}

/** A newly started app. */
function start({ hasSessions = false, settings = localServerSettings(served.address).Map } = {}) {
  // Spread last into the settings, so that even undefined replaces a path they bring along:
  // sessions are off unless a test asks for them.
  const SESSION_PATH = hasSessions ? `${served.address}/REST/v1/Session` : undefined
  const registry = new Registry(map)
    .put('datastoreComponentService', datastore)
    .put('ApplicationSettingCallService', { getLanguage: () => language } as ApplicationSettingCallServiceImplement)
    .put('mapProvider', new MapProvider({ ...settings, SESSION_PATH }))
  const maps = its.page.run(() => registry.get('mapUseCaseService'))
  // The canvas measures 342 × 148 = 50,616 pixels, and `encode` wants more than 0.155 characters
  // for each, about 7,845. The default of 20,000 is kept; a bare 'jpeg' with its 4 is not.
  const draw = async (encoded = 'jpeg'.padEnd(20_000)): Promise<string[]> => {
    const canvas = new SeenCanvas(encoded)
    const asked = { workoutId, event: WorkoutEvent.RUN, type: StaticMapKind.calendar, canvas }
    // A rejection becomes the last note, so a test also sees what was drawn before it.
    await its.page.run(() => maps.drawStaticMap(asked)).catch(() => canvas.seen.push('failure'))
    return canvas.seen
  }
  return { maps, draw }
}

test('a picture is kept for the next time, without a network too, but not for another language', async () => {
  const { draw } = start()
  expect(await draw()).toEqual(['ground', 'map, key onlyFor'])
  served.cloud.isReachable = false
  expect(await draw()).toEqual(['jpeg'])
  // The slot knows no language. The picture is still found there, but its text begins with the
  // former language and is passed over.
  language = 'en'
  expect(await draw()).toEqual(['ground', 'failure'])
})

test('nothing is kept of a picture that is too plain for a map, nor of the own ground', async () => {
  expect(await start().draw('jpeg')).toEqual(['ground', 'map, key onlyFor'])
  expect(await start({ settings: {} }).draw()).toEqual(['ground'])
  // The 1 stands for a single workout, as in the slot that `drawStaticMap` builds; a session would
  // have 2.
  expect(await main(datastore.getCachedMap, 1, workoutId, CachedMapType.CALENDAR)).toBeNull()
})

test('a service that fails is asked three times', async () => {
  const { draw } = start()
  // Two refusals use up two attempts, and the third, which is the last, gets the map.
  for (const status of [500, 503]) served.cloud.faults.answer('POST /REST/v1/', new Refusal(status, 'away'))
  expect(await draw()).toEqual(['ground', 'map, key onlyFor'])
})

test('whoever has waited for it in vain doesn’t wait again', async () => {
  const now = performance.now.bind(performance)
  // The clock has to run as much faster as the timeouts are shortened. Otherwise the wait would
  // seem shorter than `Patience.MAP`, and the request would be repeated.
  vi.spyOn(performance, 'now').mockImplementation(() => now() * 100)
  served.cloud.faults.hold('POST /REST/v1/')
  expect(await start().draw()).toEqual(['ground', 'failure'])
})

test('one session serves all pictures', async () => {
  const prepare = vi.spyOn(MapProvider.prototype, 'prepare')
  const { draw } = start({ hasSessions: true })
  const map = ['ground', 'map, key session']
  // Both start while there is no key yet and share the one promise in `settingUp`. The draw after
  // them finds the key, and needs a map again because 'jpeg' is too short to be kept.
  expect(await Promise.all([draw('jpeg'), draw('jpeg')])).toEqual([map, map])
  expect(await draw('jpeg')).toEqual(map)
  expect(prepare).toHaveBeenCalledOnce()
})

// Either way `prepare` rejects, and the app's own key takes the place of the session's.
test.each([
  ['refuses', (faults: Faults) => faults.answer('Session', new Refusal(401, 'unauthorized'))],
  ['never answers', (faults: Faults) => faults.hold('Session')],
])('a service that %s a session holds nobody up, until a screen tries again', async (_, disturb) => {
  disturb(served.cloud.faults)
  const { maps, draw } = start({ hasSessions: true })
  expect(await draw('jpeg')).toEqual(['ground', 'map, key onlyFor'])
  // Pictures don't, or each of a list would wait for it.
  expect(await draw('jpeg')).toEqual(['ground', 'map, key onlyFor'])
  // `drawStaticMap` asks for a session only while the key is empty, whereas this call takes the
  // app's own key for no session and tries again.
  await its.page.run(() => maps.setupBingmaps())
  expect(await draw('jpeg')).toEqual(['ground', 'map, key session'])
})

// Only a workout with neither an id nor the mark of a custom one can still get its route.
test.each([
  ['waits to be uploaded', {}, MapMessage.TO_COME],
  ['is on the web', { id: 'run' }, MapMessage.NO_DATA],
  ['was written by hand', { isCustomWorkout: true }, MapMessage.NO_DATA],
])('a workout that %s says why it has no route', async (_, values, message) => {
  const workout = Object.assign(new WorkoutInformationData(), values)
  const id = await main(datastore.registerWorkoutInfo, 'runner', workout)
  expect(await its.page.run(() => start().maps.explainNoRoute(id, WorkoutEvent.RUN))).toBe(message)
})
