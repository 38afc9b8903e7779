/*
 * Makes recordings as a watch would, uploads them in the watch's binary format and compares what
 * the web operations return with the original. Single sports are tested one by one from a table; a
 * session of several sports is checked as a whole and then leg by leg with the same comparison.
 * Since the web tells less than the watch records, and tells series as text, the helpers first
 * bring both sides to one shape.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { DateTime, recordText } from '@/base/dates'
import type { WorkoutAllInformationData } from '@/domain/entity/workout/WorkoutAllInformationData'
import { SmoothWorkoutEvent, WorkoutEventConvTableOfSmoothAndWeb } from '@/domain/entity/workout/workoutDefine'
import { serveComponent } from '@sandbox/cloud/serveComponent'
import { detailNames, graphNames, lapNames, namesFor } from '@sandbox/cloud/workouts/members'
import { singleSports, sportOf } from '@sandbox/cloud/workouts/sports'
import type { Recording, Session, Track, Workout } from '@sandbox/watch/codec/records'
import { writeWorkout } from '@sandbox/watch/codec/workout'
import { makeWorkout } from '@sandbox/watch/life/makeWorkout'

let served: Awaited<ReturnType<typeof serveComponent>>
beforeEach(async () => void (served = await serveComponent()))
afterEach(() => served.stop())

const everything = {
  containsWorkoutDetail: true,
  containsLaps: true,
  containsGraph: true,
  containsGPS: true,
  containsDeviceSettings: true,
}
/**
 * Expected again in productInformation. The upload names them differently: modelType travels as
 * item_name and productCode as model_type.
 */
const watch = { modelType: 'T-27', productCode: 'Q716', fwVersion: '1.10' }

async function upload(recording: Recording): Promise<string> {
  const data = Buffer.from(writeWorkout(recording)).toString('base64')
  const recorder = { item_name: watch.modelType, model_type: watch.productCode, fw_version: watch.fwVersion }
  return (await served.ask<{ id: string }>('POST /1/halcyx/~/devicedata/workouts/', { ...recorder, data })).id
}
/**
 * The sport's number moves the start by as many days, so number 3 starts on 4 May and different
 * sports never share a day. The seed is the same for all.
 */
const record = (sport: SmoothWorkoutEvent) => {
  const start = DateTime.fromISO('2024-05-01T07:10:00', { zone: 'Asia/Tokyo' }).plus({ days: sport })
  return makeWorkout({ sport, start, seed: 1 })
}

/**
 * Members that are null are dropped on both sides, so one that the web leaves empty equals one
 * that the watch didn't record.
 */
const filled = (found: object | null | undefined) =>
  Object.fromEntries(Object.entries(found ?? {}).filter(([, value]) => value !== null))
/** Of what a watch recorded, that which the web tells of this sport; series as text. */
function told<Source extends object>(recorded: Source, names: Readonly<Record<string, keyof Source>>) {
  // A series such as [1, 2, 3] becomes '1,2,3', the form in which the web's answer holds it.
  const textOf = (value: unknown) => (Array.isArray(value) ? value.join() : value)
  // Only the values of the map count here: they pick the recorded members, and the result is keyed
  // by them. The web's own names play no part.
  return filled(Object.fromEntries(Object.values(names).map((name) => [name, textOf(recorded[name])])))
}
const joined = ({ gpsTime, gpsLatitude, gpsLongitude }: Track) =>
  told({ gpsTime, gpsLatitude, gpsLongitude }, { time: 'gpsTime', latitude: 'gpsLatitude', longitude: 'gpsLongitude' })
/**
 * The recording holds its times as text, so the found dates are turned into the same text before
 * matching.
 */
const withTimeTexts = (found: Pick<WorkoutAllInformationData, 'startDateTime' | 'endDateTime'>) =>
  Object.assign({}, found, {
    startDateTime: recordText(found.startDateTime!),
    endDateTime: recordText(found.endDateTime!),
  })

function compare(found: WorkoutAllInformationData, recorded: Workout): void {
  // The kind of sport decides which names of details, laps and graphs apply. Comparing with
  // toEqual then also catches a member that the sport shouldn't have.
  const { kind } = sportOf(found.event)!
  // The event is left out here because the callers check it themselves.
  const { event: _, ...information } = recorded.information
  expect(withTimeTexts(found)).toMatchObject(information)
  expect(filled(found.detailInformation)).toEqual(told(recorded.detail, namesFor(detailNames, kind)))
  expect(found.lapDataList!.map(filled)).toEqual(recorded.laps.map((lap) => told(lap, namesFor(lapNames, kind))))
  // The lap index stays an array while the other series are text, so it is compared apart from
  // them.
  const { lapIndex, ...graph } = filled(found.graphData)
  expect(graph).toEqual(told(recorded.graph, namesFor(graphNames, kind)))
  expect(lapIndex).toEqual(recorded.graph.lapIndex)
  expect(found.productInformation).toEqual({ ...watch, ...recorded.zones })
  // A workout recorded without a track must come back without track data; filled turns null into
  // an empty object for this.
  expect(filled(found.gpsData)).toEqual(recorded.track ? joined(recorded.track) : {})
}

/**
 * The keys of the conversion table are text, hence Number. An event without an entry among the
 * single sports is skipped.
 */
const sports = Object.entries(WorkoutEventConvTableOfSmoothAndWeb).flatMap(([sport, event]) => {
  const own = singleSports.find((single) => single.event === event)
  return own ? [{ ...own, sport: Number(sport) }] : []
})

test.each(sports)('a workout comes back whole: $word', async ({ sport, event }) => {
  const recorded = record(sport) as Workout
  const id = await upload(recorded)
  const [found] = await served.call(served.component.getWorkouts, event, { ids: [id], ...everything })
  expect(found).toMatchObject({ id, event, workoutId: null, updateStatus: 0, isCustomWorkout: false })
  compare(found, recorded)
})

test('a session comes back whole, and so does each of its legs, which can have a name', async () => {
  const { call, component } = served
  const recorded = record(SmoothWorkoutEvent.MULTI_SPORTS) as Session
  const id = await upload(recorded)
  const [session] = await call(component.getMultiSportsWorkouts, { ids: [id], ...everything })
  expect(withTimeTexts(session)).toMatchObject({ id, multiSportsId: null, ...recorded.information })
  expect(session.detailInformation).toEqual(recorded.detail)
  expect(session.productInformation).toEqual({ ...watch, ...recorded.zones })
  const { eventIndex, gpsLatitude } = session.gpsData!
  // The track of a session is those of its legs joined in order; a leg without a track adds
  // nothing.
  expect(gpsLatitude).toBe(recorded.legs.flatMap(({ track }) => track?.gpsLatitude ?? []).join())
  const legs = session.sportsInformation!
  expect(eventIndex!.map(({ event }) => event)).toEqual(legs.map(({ event }) => event))
  expect(legs).toHaveLength(recorded.legs.length)
  for (const [index, leg] of legs.entries()) {
    // Each leg can be fetched like any workout, by its own event and id.
    const [found] = await call(component.getWorkouts, leg.event, { ids: [leg.id], ...everything })
    expect(found).toMatchObject({ ...leg, isChildWorkout: true })
    compare(found, recorded.legs[index])
    // Object.assign renames found itself, so the comparison with the recording has to come before
    // it. A renamed leg must still belong to its session.
    const changed = call(component.updateWorkout, leg.id, leg.event, found.etag!, Object.assign(found, { name: 'Hot' }))
    expect(await changed).toMatchObject({ ...leg, name: 'Hot', isChildWorkout: true })
  }
})
