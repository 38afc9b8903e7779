/*
 * Adjusts the rows of a settings screen to the values that the watch holds: whether a row is
 * enabled or shown, its choices, its title or its kind of picker. Small tests on a setting are
 * combined into rules, and a table assigns a rule to each dependency that needs one. For each row,
 * uiDependencyFix turns the row's key into a place, runs the rule with it and copies the resulting
 * fields onto the row. Rules read only the model and that place, never other rows, so the order of
 * rows doesn't matter.
 */
import { translate } from '@/base/translation'
import type { PreferenceCellFormat } from '@/domain/entity/deviceSetting/cellFormats'
import { dataClassUniqueKeyConvert, type DataKeyStructureInterface } from '@/domain/entity/deviceSetting/dataKeys'
import { DataClass } from '@/domain/entity/deviceSetting/DeviceSettingConst'
import { ControllerType, DynamicView } from '@/domain/entity/deviceSetting/SettingForm'
import type { ListKind } from '@/domain/usecase/device-setting/formats/recordKeys'
import { namedSets, wayPoints, type Choices, type Model } from './dependentChoices'
import { numberedLists } from './numberedLists'

/** How a row changes by the settings of the watch. It only knows its own place. */
type Rule = (model: Model, at: DataKeyStructureInterface) => Partial<PreferenceCellFormat>
/**
 * Tests are kept apart from rules so that they can be negated and joined before one of them
 * decides about a field.
 */
type Test = (model: Model, at: DataKeyStructureInterface) => boolean

/** Where a setting is read: beside the row's own, in the first record of its list, or for the whole watch. */
type Place = (at: DataKeyStructureInterface) => Omit<DataKeyStructureInterface, 'key'>
/**
 * Keeps the row's record number, so that each step of an interval goes by its own method. The
 * row's own key is in here too, but is and counts replace it.
 */
const beside: Place = (at) => at
/**
 * For switches that hold for a whole list: a row of record 2 asks record 0.
 */
const first: Place = (at) => ({ ...at, arrayIndex: 0 })
/**
 * The row's sport and record are dropped, so rows of any sport get the same answer.
 */
const watch: Place = () => ({ classId: 0, index: 0, arrayIndex: 0 })

/** A setting that the watch doesn't have is none of these. */
const is =
  (place: Place, key: string, value: number): Test =>
  (model, at) =>
    model.getValue({ ...place(at), key }) === value
/** A setting that the watch doesn't have counts as 0. */
const counts =
  (place: Place, key: string, value: number): Test =>
  (model, at) =>
    Number(model.getValue({ ...place(at), key })) === value
/**
 * Around is, a missing setting gives true: a watch without timeZoneMethod leaves the
 * watchTimeZoneManual row enabled.
 */
const not =
  (test: Test): Test =>
  (...given) =>
    !test(...given)
/**
 * The second test isn't run when the first one fails.
 */
const both =
  (one: Test, other: Test): Test =>
  (...given) =>
    one(...given) && other(...given)

/**
 * Sets only isEnable. Whether the row is shown stays as it was defined, unless another rule is
 * joined to this one.
 */
const enabled =
  (test: Test): Rule =>
  (...given) => ({ isEnable: test(...given) })
const shown =
  (test: Test): Rule =>
  (...given) => ({ isDisplay: test(...given) })
/**
 * Of two rules that set the same field, the later would win. Those joined below set different
 * fields, so their order is free.
 */
const all =
  (...rules: readonly Rule[]): Rule =>
  (...given) =>
    Object.assign({}, ...rules.map((rule) => rule(...given)))

const some =
  (choices: Choices): Test =>
  (...given) =>
    choices(...given).length > 0
/** An empty list leaves the row the choices that it has. */
const offered =
  (choices: Choices): Rule =>
  (...given) => {
    const selectList = choices(...given)
    // An empty object overwrites nothing when it is copied onto the row.
    return selectList.length ? { selectList } : {}
  }
/**
 * If the test fails, the row is left as it is, and the inner rule doesn't even read its settings.
 */
const when =
  (test: Test, rule: Rule): Rule =>
  (...given) =>
    test(...given) ? rule(...given) : {}

const { system, timeFormat, DailyActivity, Measurement, AutoLap, TargetPace, targetSpeed, Interval, race } =
  DataClass.key

/**
 * Where the type is missing it counts as 0, which is none of the numbers used below, so all rows
 * for a certain target are disabled.
 */
const target = (value: number) => counts(beside, Measurement.targetType, value)
const hasHeartRateSensor = counts(watch, system.isHeartRateMonitorEnabled, 1)
/**
 * Compares strictly, so a watch that doesn't give its time format gets timePicker24. Counting a
 * missing value as 0 would give it timePicker.
 */
const clock: Rule = (...given) => ({
  controller: is(watch, system.timeFormat, 0)(...given) ? ControllerType.timePicker : ControllerType.timePicker24,
})

/**
 * The names on the left go by position, so they must stay in the order of the kinds on the right.
 * Nothing is read here; the sets are looked up each time a rule runs.
 */
const [laps, paces, speeds, intervals, races] = (
  ['autoLap', 'targetPace', 'targetSpeed', 'interval', 'race'] as const
).map(namedSets)
/**
 * Without a named set the row is disabled but keeps its own choices. With sets named 'A' and 'B'
 * it is enabled and offers these two.
 */
const whoseNames = (choices: Choices) => all(enabled(some(choices)), offered(choices))

/** Empty, or never written. */
const labelled =
  (kind: ListKind): Rule =>
  (model, at) => {
    const name = model.getValue({ ...at, key: numberedLists[kind].name })
    // The type is checked first because charCodeAt exists only on texts. A name whose first
    // character has code 0 counts as none, whatever follows it.
    const isThere = typeof name === 'string' && name && name.charCodeAt(0) !== 0
    // The title is replaced either way, so a row with this rule never shows the one it was defined
    // with.
    return { title: isThere ? name : translate('STR_DEVSET_DATA_TYPE_NO_DATA') }
  }

/**
 * Any value but 0 will do here, while measureTargetAutoLapOn asks for exactly 1. A missing switch
 * counts as 0 and leaves the row its choices. The rule never disables the row.
 */
const lapSettingName = when(not(counts(beside, Measurement.autoLapOnOff, 0)), offered(laps))
/**
 * A missing target type counts as 0 and not as 5, so the row stays enabled then.
 */
const notInterval = enabled(not(target(5)))
/**
 * Read in the first record, since the switch holds for all records of the list, while the method
 * in the rules below is read in each record.
 */
const isProgrammable = {
  pace: is(first, TargetPace.isProgrammable, 1),
  speed: is(first, targetSpeed.isProgrammable, 1),
}

/**
 * The choice between is and counts matters where a value is compared with 0. With is, a missing
 * setting hides both rows of a pair, as with intervalProgrammableOff and On. With counts, the row
 * for 0 is shown, as with raceAlarmMethodTime, so one of the pair is there. The rules hold no
 * state, so one table serves all calls.
 */
const rules: Readonly<Partial<Record<DynamicView, Rule>>> = {
  [DynamicView.watchTimeZoneManual]: enabled(not(is(watch, system.timeZoneMethod, 1))),
  [DynamicView.dailyActivitySleepSettingOn]: all(enabled(counts(watch, DailyActivity.sleepOnOff, 1)), clock),
  [DynamicView.watchTimeZoneManual2]: enabled(not(is(watch, timeFormat.timeZoneAutoOnOff, 1))),
  [DynamicView.timeFormat]: clock,
  [DynamicView.watchTimeZoneManual3]: enabled(
    both(counts(watch, timeFormat.timeZoneAutoOnOff, 0), counts(watch, timeFormat.syncSmartPhoneOnOff, 0)),
  ),
  [DynamicView.syncSmartPhoneOn]: enabled(not(counts(watch, timeFormat.syncSmartPhoneOnOff, 1))),
  [DynamicView.hrNormalMeasurementOn]: shown(counts(watch, DailyActivity.hrMeasurement, 2)),
  [DynamicView.hrAdvanceMeasurementOn]: shown(counts(watch, DailyActivity.hrMeasurement, 1)),
  [DynamicView.heartRateOn]: enabled(is(beside, Measurement.hrAlarmOnOff, 1)),
  [DynamicView.heartRateMonitorEnabled]: enabled(is(watch, system.isHeartRateMonitorEnabled, 1)),

  [DynamicView.measureTargetAutoLapOn]: all(
    enabled(both(counts(beside, Measurement.autoLapOnOff, 1), some(laps))),
    offered(laps),
  ),
  [DynamicView.measureTargetTargetPaceOn]: all(enabled(counts(beside, Measurement.targetPaceOnOff, 1)), offered(paces)),
  [DynamicView.measureTargetWayPointOn]: all(enabled(counts(beside, Measurement.wayPointOnOff, 1)), offered(wayPoints)),
  [DynamicView.enableMeasureTargetAutoLapOn]: whoseNames(laps),
  [DynamicView.enableMeasureTargetTargetPaceOn]: enabled(some(paces)),
  [DynamicView.enableMeasureTargetWayPointOn]: enabled(some(wayPoints)),
  [DynamicView.displayMeasureTargetAutoLapOn]: shown(not(some(laps))),
  [DynamicView.displayMeasureTargetTargetPaceOn]: shown(not(some(paces))),
  [DynamicView.displayMeasureTargetWayPointOn]: shown(not(some(wayPoints))),
  [DynamicView.displayMeasureIntervalOn]: shown(not(some(intervals))),
  [DynamicView.displayMeasureRaceOn]: shown(not(some(races))),
  [DynamicView.displayMeasureTargetTargetSpeedOn]: shown(not(some(speeds))),
  [DynamicView.metronomeOn]: enabled(counts(beside, Measurement.metronomeOnOff, 1)),
  [DynamicView.swimStyleMethodManual]: enabled(counts(beside, Measurement.swimStyleMethod, 2)),
  [DynamicView.displayChangeRegularlyOn]: enabled(counts(beside, Measurement.displayChange, 1)),

  [DynamicView.notActivityMeasureTargetIntervalOn]: notInterval,
  [DynamicView.showSettingName]: lapSettingName,
  [DynamicView.showSettingNameAndNotActivityMeasureTargetIntervalOn]: all(lapSettingName, notInterval),
  [DynamicView.activityMeasureTargetDistanceOn]: enabled(target(4)),
  [DynamicView.activityMeasureTargetTimeOn]: enabled(target(3)),
  [DynamicView.activityMeasureTargetHrOn]: enabled(target(1)),
  [DynamicView.activityMeasureTargetPaceOn]: enabled(target(2)),
  [DynamicView.activityMeasureTargetIntervalOn]: enabled(target(5)),
  [DynamicView.activityMeasureTargetRaceOn]: enabled(target(7)),
  [DynamicView.activityMeasureTargetSpeedOn]: enabled(target(8)),
  [DynamicView.activityMeasureTargetSwimDistanceOn]: enabled(target(10)),
  [DynamicView.activityMeasureTargetSwimIntervalOn]: enabled(target(9)),
  [DynamicView.notDisplayHeartRateMonitorOn]: shown(both(target(1), not(hasHeartRateSensor))),
  [DynamicView.notDisplayIntervalSprintHeartRateMonitorOn]: shown(
    both(counts(beside, Interval.sprintTarget, 1), not(hasHeartRateSensor)),
  ),
  [DynamicView.notDisplayIntervalRestHeartRateMonitorOn]: shown(
    both(counts(beside, Interval.restTarget, 1), not(hasHeartRateSensor)),
  ),

  [DynamicView.autoLapMethodTime]: shown(is(beside, AutoLap.method, 0)),
  [DynamicView.autoLapMethodDistance]: shown(is(beside, AutoLap.method, 1)),
  [DynamicView.autoLapNoData]: labelled('autoLap'),
  [DynamicView.autoLapTypeDistance]: shown(counts(beside, AutoLap.type, 0)),
  [DynamicView.autoLapTypeTime]: shown(counts(beside, AutoLap.type, 1)),
  [DynamicView.autoLapTypeProgrammable]: shown(counts(beside, AutoLap.type, 2)),

  [DynamicView.targetPaceRangeOn]: enabled(is(first, TargetPace.rangeOnOff, 1)),
  [DynamicView.targetPaceMethodTime]: all(shown(is(beside, TargetPace.method, 0)), enabled(isProgrammable.pace)),
  [DynamicView.targetPaceMethodDistance]: all(shown(is(beside, TargetPace.method, 1)), enabled(isProgrammable.pace)),
  [DynamicView.targetPaceNoData]: labelled('targetPace'),
  [DynamicView.targetPaceProgrammableOn]: enabled(isProgrammable.pace),
  [DynamicView.targetPaceSettingNameList]: whoseNames(paces),

  [DynamicView.targetSpeedRangeOn]: enabled(is(first, targetSpeed.rangeOnOff, 1)),
  [DynamicView.targetSpeedMethodTime]: all(shown(is(beside, targetSpeed.method, 0)), enabled(isProgrammable.speed)),
  [DynamicView.targetSpeedMethodDistance]: all(shown(is(beside, targetSpeed.method, 1)), enabled(isProgrammable.speed)),
  [DynamicView.targetSpeedNoData]: labelled('targetSpeed'),
  [DynamicView.targetSpeedProgrammableOn]: enabled(isProgrammable.speed),
  [DynamicView.targetSpeedSettingNameList]: whoseNames(speeds),

  [DynamicView.intervalSprintMethodTime]: shown(is(beside, Interval.sprintMethod, 0)),
  [DynamicView.intervalSprintMethodDistance]: shown(is(beside, Interval.sprintMethod, 1)),
  [DynamicView.intervalRestMethodTime]: shown(is(beside, Interval.restMethod, 0)),
  [DynamicView.intervalRestMethodDistance]: shown(is(beside, Interval.restMethod, 1)),
  [DynamicView.intervalNoData]: labelled('interval'),
  [DynamicView.intervalProgrammableOff]: shown(is(first, Interval.isProgrammable, 0)),
  [DynamicView.intervalProgrammableOn]: shown(is(first, Interval.isProgrammable, 1)),
  [DynamicView.intervalSprintRangeOn]: enabled(is(beside, Interval.sprintTargetRangeOnOff, 1)),
  [DynamicView.intervalRestRangeOn]: enabled(is(beside, Interval.restTargetRangeOnOff, 1)),
  [DynamicView.intervalSettingNameList]: whoseNames(intervals),
  [DynamicView.intervalSprintTargetHrOn]: enabled(counts(beside, Interval.sprintTarget, 1)),
  [DynamicView.intervalSprintTargetPaceOn]: enabled(counts(beside, Interval.sprintTarget, 2)),
  [DynamicView.intervalRestTargetHrOn]: enabled(counts(beside, Interval.restTarget, 1)),
  [DynamicView.intervalRestTargetPaceOn]: enabled(counts(beside, Interval.restTarget, 2)),

  [DynamicView.raceAlarmMethodTime]: shown(counts(beside, race.alarmMethod, 0)),
  [DynamicView.raceAlarmMethodDistance]: shown(counts(beside, race.alarmMethod, 1)),
  [DynamicView.raceSpeedMethodTime]: shown(counts(beside, race.method, 1)),
  [DynamicView.raceSpeedMethodPace]: shown(counts(beside, race.method, 2)),
  [DynamicView.raceNoData]: labelled('race'),
  [DynamicView.raceSettingNameList]: whoseNames(races),
}

/** Fits the rows of a screen to the settings as they are. It changes the rows, so they must be the caller's own. */
export function uiDependencyFix(model: Model, cellList: PreferenceCellFormat[]): PreferenceCellFormat[] {
  for (const cell of cellList) {
    // A dependency without a rule gives undefined, which Object.assign skips, so the row stays as
    // it is. The key carries the place: row_index:runNo1_arrayIndex:2 lets the rule read record 2
    // of that set. Fields that the rule doesn't return keep their values.
    Object.assign(cell, rules[cell.dependency as DynamicView]?.(model, dataClassUniqueKeyConvert(cell.key)))
  }
  // This is the same array that was handed in, with the same row objects.
  return cellList
}
