/*
 * Turns the description of a watch into a list of requests, one per settings type, each naming the
 * data classes and indexes to read. Small helpers make the indexes, and parts that a watch lacks
 * stand in the table as false or undefined until the last step drops them.
 */
import type { DataClassHeader } from '@/domain/entity/deviceSetting/DataClassBinaryData'
import { sports, type SportName } from '@/domain/entity/deviceSetting/DeviceSettingConst'
import { DeviceSettingType as Type } from '@/domain/entity/deviceSetting/DeviceSettingType'
import { watchSports } from '@/domain/entity/deviceSetting/watchSports'
import { classIds } from './layouts'
import { sportSettings, type Watch } from './watches'

type ClassName = keyof typeof classIds
type Classes = readonly DataClassHeader[]

const one = (name: ClassName, index = 0): Classes => [{ classId: classIds[name], index }]
const first = (count: number, name: ClassName, start = 0): Classes =>
  Array.from({ length: count }, (_, place) => ({ classId: classIds[name], index: start + place }))
/**
 * A sport's sets begin at its number times 256: number 2 would give 512, 513 and 514. The three
 * match what `numberedSets` shows for a sport.
 */
const setsOf = (name: ClassName, sport: SportName) => first(3, name, sports[sport] * 256)

/**
 * What is read from a watch for each group of settings. Whatever a screen shows must have been read on the way to it; the
 * units and the clock (`display`) belong to every way.
 */
export function readsOf({ sports: own, hasActivity, hasFace, isCompanion, isPlain }: Watch) {
  const forAnySport = [one('sport'), first(5, 'laps'), first(3, 'intervals'), first(3, 'paces'), one('wayPoints')]
  const forSport = (sport: SportName) => [
    one('sport', sports[sport]),
    sportSettings[sport].hasLaps && setsOf('laps', sport),
    sportSettings[sport].isOutdoors && one('wayPoints'),
  ]
  // False for a sport that the watch lacks. Races are left out of a plain watch, as
  // `trainingTarget` does with that goal.
  const forTraining = (sport: SportName) =>
    own.includes(sport) && [setsOf('intervals', sport), setsOf('paces', sport), !isPlain && setsOf('races', sport)]

  // Each sport of the watch needs an entry in `watchSports`; the lookup below would throw without
  // it.
  const reads: readonly (readonly [Type, false | readonly (false | undefined | Classes)[]])[] = [
    [Type.dailyActivity, hasActivity && [one('display'), one('activity'), one('watchFace')]],
    [
      Type.workout,
      [one('display'), one('common'), one('heartRate'), ...(own.length ? [one('watchFace')] : forAnySport)],
    ],
    [Type.watchFace, hasFace && [one('display'), one('watchFace')]],
    [
      Type.general,
      [one('display'), one('clock'), one('clockSource'), one('fitness'), isCompanion && one('phoneNotices')],
    ],
    ...own.map((sport) => [watchSports.find(({ index }) => index === sport)!.settingType, forSport(sport)] as const),
    [Type.run_training, forTraining('run')],
    [Type.bike_training, own.includes('bike') && [setsOf('speeds', 'bike')]],
    [Type.indoorrun_training, forTraining('indoorrun')],
    [Type.general_subset1, isCompanion && [one('phoneNotices')]],
    [Type.general_subset2, isCompanion && [one('alarms')]],
  ]
  // A type with nothing to read stays in the result with an empty list.
  return reads.map(([method, classes]) => ({
    method,
    dataClassList: (classes || []).flatMap((some) => some || []),
  }))
}
