import { beforeEach, expect, test } from 'vitest'
import { parseDate } from '@/base/dates'
import { changeLanguage } from '@/base/translation'
import { LanguageCode, PFDateTimeFormat, UnitSystem } from '@/domain/entity/constant/settings'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutDetailInformationData } from '@/domain/entity/workout/WorkoutDetailInformationData'
import type { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { workoutValues } from '@/domain/usecase/photo-edit/workoutValues'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { EVENT_CATEGORY } from '@/domain/usecase/workout-detail/workoutDetailDefine'
import { Filters } from '@/filter/Filters'
import type { SharingComponentService } from '@/gateway/media/SharingComponentService'
import { SocialSharingUseCaseServiceImplement } from './SocialSharingUseCaseServiceImplement'

const settings = {
  getLanguage: () => LanguageCode.EN,
  getUnitSystem: () => UnitSystem.METRIC,
  getDateTimeFormat: () => PFDateTimeFormat.DMY_SLASH,
} as ApplicationSettingCallServiceImplement
const filters = new Filters(settings)
/**
 * Has every pace and speed at once, so a row passes only if the sport picks the right one: 300
 * gives 5:00 /km, 110 gives 1:50 /100 m and 28,400 gives 28.4 km/h.
 */
const detail: WorkoutDetailInformationData = { avePace: 300, swimPace: 110, aveSpeed: 28_400, avePulse: 141 }
/**
 * 3723 seconds are 1:02:03. At UTC this start is still 31 May, 22:30, so the expected 01/06/2024
 * is the day at the workout's own offset.
 */
const usual = { startDateTime: parseDate('2024-06-01T07:30:00+09:00'), measurementTime: 3723, distance: 12_345 }

beforeEach(() => changeLanguage('en'))

async function write(workout: WorkoutInformationData | null) {
  const copied: string[] = []
  // createData uses nothing but copy, so the cast hides no call that could fail here.
  const sharing = { copy: (text: string) => void copied.push(text) } as unknown as SharingComponentService
  const reading = { getWorkoutInformationData: async () => workout, getWorkoutDetailInfo: async () => detail }
  const service = new SocialSharingUseCaseServiceImplement(sharing, reading, settings, filters)
  return { ...(await service.createData(EVENT_CATEGORY.OTHER)), copied }
}

/**
 * The null has to be there, or the usual distance would win over the swum one.
 */
const inWater = { distance: null, swimDistance: 1500 }
const { RUN, BIKE, INDOOR_BIKE, POOL_SWIM, OPEN_WATER_SWIM, MULTI_SPORTS, MULTI_RUN } = WorkoutEvent
// What is said of a workout depends on its sport, in a text and on a photo alike.
test.each<[event: WorkoutEvent, changes: Partial<WorkoutInformationData>, text: string, photo: string[]]>([
  [RUN, { rank: 3 }, '12.345 km, 1:02:03, 5:00 /km, placed 3', ['12.3 km', '1:02:03', '5:00 /km']],
  [RUN, { distance: 0, measurementTime: 0 }, '0.000 km, 5:00 /km', ['0.0 km', '0:00:00', '5:00 /km']],
  [BIKE, {}, '12.345 km, 1:02:03, 28.4 km/h', ['12.3 km', '1:02:03', '28.4 km/h']],
  [INDOOR_BIKE, {}, '12.345 km, 1:02:03', ['12.3 km', '1:02:03', '141 bpm']],
  [POOL_SWIM, { swimDistance: 1500 }, '1,500 m, 1:02:03, 1:50 /100 m', ['1,500 m', '1:02:03', '1:50 /100 m']],
  [POOL_SWIM, {}, '12.345 km, 1:02:03, 1:50 /100 m', ['12,345 m', '1:02:03', '1:50 /100 m']],
  [OPEN_WATER_SWIM, {}, '12.345 km, 1:02:03, 1:50 /100 m', ['12.3 km', '1:02:03', '1:50 /100 m']],
  [OPEN_WATER_SWIM, inWater, '1.500 km, 1:02:03, 1:50 /100 m', ['1.5 km', '1:02:03', '1:50 /100 m']],
  [MULTI_SPORTS, {}, '12.345 km, 1:02:03', ['12.3 km', '1:02:03']],
  [MULTI_RUN, {}, '12.345 km, 1:02:03, 5:00 /km', ['12.3 km', '1:02:03']],
])('%i with %j', async (event, changes, text, photo) => {
  // The changes come last and so replace the usual values.
  const workout: WorkoutInformationData = { ...usual, event, ...changes }
  const { message, copied } = await write(workout)
  expect(message).toBe(`01/06/2024, ${text} #Orvanta`)
  // Equal only because no row is a shared workout; with an address the message would be longer
  // than the copy.
  expect(copied).toEqual([message])
  const values = Object.values(workoutValues(workout, detail, filters, 'METER'))
  // Empty places on the photo are skipped, and trim removes the space left by an empty unit.
  expect(values.flatMap((one) => (one ? `${one.value} ${one.unit}`.trim() : []))).toEqual(photo)
})

test('a workout that can’t be read says nothing, and leaves the clipboard as it was', async () => {
  // The empty list shows that copy was not called.
  expect(await write(null)).toEqual({ message: ' #Orvanta', subject: 'Orvanta ', copied: [] })
  const { distance, other } = workoutValues(null, null, filters, 'METER')
  expect([distance.value, other]).toEqual(['-,---.-', null])
})
