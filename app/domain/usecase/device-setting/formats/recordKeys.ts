/*
 * Names the settings that one record of each kind of list has, and the data key of each. The types
 * of the formats and of the key structures are derived from this table, and `listsOf` goes through
 * its entries at run time, so a setting added here turns up in all of them. No setting may be
 * called `uiKey`, because that name holds the pattern cell in the same object.
 */
import { DataClass } from '@/domain/entity/deviceSetting/DeviceSettingConst'

const { AutoLap, TargetPace, targetSpeed, Interval, race } = DataClass.key

/** The settings of one record, for each kind of list. */
export const recordKeys = {
  autoLap: {
    delimitMethodKey: AutoLap.method,
    delimitTimeKey: AutoLap.time,
    delimitDistanceKey: AutoLap.distance,
  },
  targetPace: {
    targetPaceKey: TargetPace.pace,
    delimitMethodKey: TargetPace.method,
    delimitTimeKey: TargetPace.time,
    delimitDistanceKey: TargetPace.distance,
  },
  targetSpeed: {
    targetSpeedKey: targetSpeed.speed,
    delimitMethodKey: targetSpeed.method,
    delimitTimeKey: 'targetSpeed.time',
    delimitDistanceKey: 'targetSpeed.distance',
  },
  interval: {
    sprintDelimitMethodKey: Interval.sprintMethod,
    sprintDelimitTimeKey: Interval.sprintTime,
    sprintDelimitDistanceKey: Interval.sprintDistance,
    sprintTargetTypeKey: Interval.sprintTarget,
    sprintZoneKey: Interval.sprintZone,
    sprintTargetHrValueKey: Interval.sprintTargetHrValue,
    sprintTargetPaceValueKey: Interval.sprintTargetPaceValue,
    sprintRangeTimeKey: Interval.sprintTargetRangeTime,
    sprintRangeOnOff: Interval.sprintTargetRangeOnOff,
    restDelimitMethodKey: Interval.restMethod,
    restDelimitTimeKey: Interval.restTime,
    restDelimitDistanceKey: Interval.restDistance,
    restTargetTypeKey: Interval.restTarget,
    restZoneKey: Interval.restZone,
    restTargetHrValueKey: Interval.restTargetHrValue,
    restTargetPaceValueKey: Interval.restTargetPaceValue,
    restRangeTimeKey: Interval.restTargetRangeTime,
    restRangeOnOff: Interval.restTargetRangeOnOff,
    repeatCountKey: Interval.programableRepeat,
  },
  race: {
    distanceKey: race.distance,
    methodKey: race.method,
    timeKey: race.time,
    paceKey: race.pace,
  },
} as const
/**
 * A new kind in the table is at once allowed here, but `AddCellFormatServiceImplement` still needs
 * a setter and a getter for it.
 */
export type ListKind = keyof typeof recordKeys

/** The data keys of one list's records, as texts, under the name of the cell that is their pattern. */
export type AddCellFormat<Kind extends ListKind = ListKind> = { readonly uiKey: string } & {
  /**
   * The names are those of the table, but the texts are longer: `listsOf` adds the sport and the
   * number of the set.
   */
  readonly [Key in keyof (typeof recordKeys)[Kind]]: string
}
