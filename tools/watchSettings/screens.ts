/*
 * Describes the settings screens of one watch as a tree of rows, which `write` in `rows.ts` can
 * turn into cells and navigation. `screensOf` chooses the top screens by what the watch has, and
 * the functions above it fill them. For workouts the way leads through `sportRows`, once per sport
 * or once for all together, and on to `trainingTarget` and `numberedSets`. The sport travels along
 * as a name that ends up both in the keys of the settings and in the names of the screens.
 * Conditions that hold for a whole watch are settled here, while those that depend on another
 * setting are left to rules.
 */
import type { SportName } from '@/domain/entity/deviceSetting/DeviceSettingConst'
import { ControllerType, DynamicView as Rule, ScreenType } from '@/domain/entity/deviceSetting/SettingForm'
import { numberedSets, zones } from './numberedSets'
import {
  choice,
  choices,
  clockTime,
  decimal,
  header,
  hint,
  hours,
  onOff,
  page,
  poolDistance,
  special,
  whole,
  type Row,
} from './rows'
import { anySport, goalNumbers, sportSettings, type Goal, type Sport, type Watch } from './watches'

// What people see of the settings, screen by screen and from top to bottom.

const offOrOn = choices('Off', 'On')

/**
 * Does not depend on the watch, so it is built once and shared. Titles that start with `STR_`, as
 * here, are used unchanged as text keys.
 */
const activity = page(
  'root.activity',
  'STR_MYDEV-011',
  [
    special(ControllerType.WatchPreviewItemActivity, 'order'),
    choice(
      'hr',
      'Heart-rate measurement',
      'dailyActivity.targetHrZone.method',
      choices({ 1: 'Advanced', 2: 'Normal' }),
    ),
    page(
      'sleep',
      'Sleep',
      [
        onOff('on', 'Sleep measurement', 'dailyActivity.sleep.onOff'),
        clockTime('start', 'Bedtime', 'dailyActivity.sleep.startTime.hourMinute', {
          rule: Rule.dailyActivitySleepSettingOn,
        }),
        clockTime('finish', 'Wake-up time', 'dailyActivity.sleep.finishTime.hourMinute', {
          rule: Rule.dailyActivitySleepSettingOn,
        }),
      ],
      { type: ScreenType.activity_sleep, key: 'dailyActivity.sleep.onOff', choices: offOrOn },
    ),
  ],
  { type: ScreenType.activity_edit_write },
)

/**
 * A watch without sports of its own gets one screen, with the rows for any sport directly on it.
 * Otherwise the root holds the common rows, and every sport has a page beside it.
 */
const workouts = (watch: Watch): Row[] => {
  const common = [
    onOff('pause', 'Auto pause', 'measure.common.autoPause'),
    onOff('heart', 'Heart-rate sensor', 'hr.ready'),
  ]
  const root = (rows: readonly Row[], type: ScreenType) => page('root.measure', 'STR_MYDEV-012', rows, { type })
  if (!watch.sports.length) return [root([...sportRows(watch), ...common], ScreenType.write)]
  // A null title keeps the page's own cell out of the result, but its rows and its navigation are
  // still written.
  return [
    root([special(ControllerType.watchPreviewItem, 'sports'), ...common], ScreenType.measure_edit_write),
    // The app has the rows that lead there, in the watch's own order.
    ...watch.sports.map((sport) => page(`root.measure.${sport}`, null, sportRows(watch, sport))),
  ]
}

/** Without a sport for all of them. */
function sportRows(watch: Watch, name?: SportName): Row[] {
  const sport = name ? sportSettings[name] : anySport
  const home = name ? `root.measure.${name}` : 'root.measure'
  // The sport is a suffix: 'autoLap' becomes `measure.individual.autoLap_index:run` for `run`, and
  // `measure.individual.autoLap` without a sport.
  const key = (last: string) => `measure.individual.${last}${name ? `_index:${name}` : ''}`
  const screens = watch.isMultiSport ? ControllerType.measurementScreenHighResolution : ControllerType.measurementScreen
  // Spreads to nothing when `offers` is falsy, a length of 0 included. The rows are arguments and
  // so are built in either case; building them must work for a sport that does not offer them.
  const when = (offers: unknown, ...rows: Row[]) => (offers ? rows : [])
  return [
    ...when(sport.goals.length, special(screens, 'screenSettings')),
    ...when(
      sport.hasLaps,
      onOff('lap', 'Auto lap', key('autoLap.info')),
      choice('lapSet', 'Lap setting', key('autoLap'), [], { rule: Rule.measureTargetAutoLapOn }),
      numberedSets('autoLap', name, `${home}.autoLap`, !watch.isPlain),
    ),
    ...when(sport.goals.length, trainingTarget(watch, sport, name, home, key)),
    ...when(
      sport.isOnFoot,
      onOff('metronome', 'Metronome', key('metronome.onOff')),
      whole('tempo', 'Tempo', key('metronome.value'), { rule: Rule.metronomeOn }),
    ),
    ...when(sport.isOutdoors, { ...special(ControllerType.waypoint, 'places', 'Waypoints'), isCommon: !!name }),
    ...when(
      name === 'poolswim',
      choice('poolUnit', 'Pool unit', key('poolSize.unit'), choices('Metres', 'Yards')),
      whole('pool', 'Pool length', key('poolSize')),
    ),
  ]
}

/**
 * Two goals may share a text, as `interval` and `swimInterval` do; it is `goalNumbers` that tells
 * them apart in the picker.
 */
const goalTexts: Readonly<Record<Goal, string>> = {
  off: 'Off',
  heartRate: 'Heart rate',
  pace: 'Pace',
  time: 'Time',
  distance: 'Distance',
  interval: 'Interval',
  race: 'Race',
  speed: 'Speed',
  swimInterval: 'Interval',
  swimDistance: 'Distance',
}

/**
 * Makes the page on which a goal is chosen, along with the rows of every goal on offer. Those rows
 * are written together, and their rules show the ones that fit the chosen goal.
 */
function trainingTarget(watch: Watch, { goals }: Sport, name: SportName | undefined, home: string, key: KeyOf): Row {
  // This must agree with `readsOf`, which asks for no races on a plain watch.
  const offered = goals.filter((goal) => goal !== 'race' || !watch.isPlain)
  // Keyed by number, so the picker runs in ascending order of `goalNumbers`, whatever the order in
  // `goals`. Two offered goals with the same number would leave one option, the later one.
  const ofGoal = choices(Object.fromEntries(offered.map((goal) => [goalNumbers[goal], goalTexts[goal]])))
  /** One of the sets is chosen, and all can be changed. */
  const set = (kind: 'targetPace' | 'interval' | 'race' | 'targetSpeed', title: string, isOn: Rule, names: Rule) => {
    // A whole name from `root.` on, such as `root.measure.run.target.interval`, or
    // `root.measure.interval` without a sport. `numberedSets` adds `.list` to it for its own page.
    const place = name ? `${home}.target.${kind}` : `${home}.${kind}`
    // The choice starts with no options, since the rule in `names` stands for where they come
    // from: the names of the sets.
    const rows = [
      choice('set', title, key(`target.type.${kind}.param1`), [], { rule: names }),
      numberedSets(kind, name, place, !watch.isPlain),
    ]
    // Here the rule is `isOn`, which ties the whole page to the chosen goal, so the rows inside
    // need no such rule.
    return [page(place, title, rows, { rule: isOn, key: key('target.type') })]
  }
  // Functions, so that just the offered goals are built. The type demands an entry for every goal,
  // even for `off`, which has no rows.
  const rows: Readonly<Record<Goal, () => readonly Row[]>> = {
    off: () => [],
    heartRate: () => [
      choice('zone', 'Zone', key('target.type.hrZone.param1'), zones, { rule: Rule.activityMeasureTargetHrOn }),
      hint('unpaired', 'Needs heart-rate sensor', key('target.type'), { rule: Rule.notDisplayHeartRateMonitorOn }),
    ],
    time: () => [hours('time', 'Time', key('target.type.time.param2'), { rule: Rule.activityMeasureTargetTimeOn })],
    distance: () => [
      decimal('distance', 'Distance', key('target.type.distance.param2'), {
        rule: Rule.activityMeasureTargetDistanceOn,
      }),
    ],
    pace: () => set('targetPace', 'Target pace', Rule.activityMeasureTargetPaceOn, Rule.targetPaceSettingNameList),
    interval: () => set('interval', 'Interval', Rule.activityMeasureTargetIntervalOn, Rule.intervalSettingNameList),
    race: () => set('race', 'Race', Rule.activityMeasureTargetRaceOn, Rule.raceSettingNameList),
    speed: () => set('targetSpeed', 'Target speed', Rule.activityMeasureTargetSpeedOn, Rule.targetSpeedSettingNameList),
    // Swimming has two parameters for an interval, repeats and length, and both hang on the same
    // rule; the other intervals choose a numbered set instead.
    swimInterval: () => [
      whole('laps', 'Repeats', key('target.type.interval.swim.param1'), {
        rule: Rule.activityMeasureTargetSwimIntervalOn,
      }),
      poolDistance('length', 'Length', key('target.type.interval.swim.param2'), {
        rule: Rule.activityMeasureTargetSwimIntervalOn,
      }),
    ],
    swimDistance: () => [
      poolDistance('swim', 'Distance', key('target.type.distance.swim.param2'), {
        rule: Rule.activityMeasureTargetSwimDistanceOn,
      }),
    ],
  }
  // Pace and speed decide the screen type; an interval or a race among the goals does not count.
  const hasSets = offered.includes('pace') || offered.includes('speed')
  // The cell that leads here has the same key and options as the first row on the page, so both
  // refer to one value.
  return page(
    'target',
    'Training target',
    [choice('type', 'Target', key('target.type'), ofGoal), ...offered.flatMap((goal) => rows[goal]())],
    { key: key('target.type'), choices: ofGoal, type: hasSets ? ScreenType.target_select : undefined },
  )
}
type KeyOf = (last: string) => string

const watchFace = ({ isMultiSport }: Watch) =>
  page(
    'root.watchFace',
    'STR_MYDEV-013',
    [
      special(isMultiSport ? ControllerType.watchFaceDigitalAnalog : ControllerType.watchFace, 'screenSettings'),
      choice('colour', 'Background', 'systemSetting.bgColor', choices({ 1: 'White', 2: 'Black' })),
    ],
    { type: ScreenType.write },
  )

/**
 * In lower case these words become part of the keys, for example `wakeUpAlarm1.date.monday`, so
 * they are more than labels.
 */
const days = ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday', 'Sunday']
/**
 * Called through `map`, which also passes the place in the list. A second parameter would receive
 * that, so the number must stay the only one.
 */
const alarm = (number: number) => {
  const key = (last: string) => `wakeUpAlarm${number}.${last}`
  const rows = [
    onOff('on', 'Alarm', key('onOff')),
    clockTime('time', 'Clock time', key('time'), { rule: Rule.timeFormat }),
    header('Days'),
    ...days.map((day) => onOff(day.toLowerCase(), day, key(`date.${day.toLowerCase()}`))),
  ]
  return page(`alarm${number}`, `Alarm ${number}`, rows, { key: key('onOff'), choices: offOrOn })
}

const general = ({ isCompanion }: Watch) => {
  // Added for a companion watch alone, the same condition under which `readsOf` asks for
  // `phoneNotices` and `alarms`. Changing one without the other would show rows whose data was not
  // requested, or request data for no row.
  const phoneAndAlarms = [
    header('Phone and alarms'),
    page(
      'notices',
      'Phone notices',
      [
        special(ControllerType.AndroidNotificationAccess, 'access'),
        onOff('on', 'Notices', 'smartphoneEvent.event.onOff'),
        onOff('free', 'Outside workouts', 'smartphoneEvent.setting.notWorkout'),
        onOff('workout', 'During workouts', 'smartphoneEvent.setting.workout'),
        onOff('sleep', 'During sleep', 'smartphoneEvent.setting.sleep'),
      ],
      { key: 'smartphoneEvent.event.onOff', choices: offOrOn, type: ScreenType.notification_and_general_subset1 },
    ),
    page('alarms', 'Alarms', [1, 2, 3, 4, 5].map(alarm), { type: ScreenType.general_subset2 }),
  ]
  return page(
    'root.general',
    'STR_MYDEV-014',
    [
      choice('unit', 'Distance', 'systemSetting.unit.distance', choices('Kilometres', 'Miles')),
      choice('clock', 'Clock', 'systemSetting.time12or24', choices('12-hour', '24-hour')),
      page('zones', 'Heart-rate zones', [
        onOff('auto', 'Adjust by itself', 'physicalInfo.autoAdjust.onOff'),
        special(ControllerType.hrZone, 'cells'),
      ]),
      header('Clock time'),
      onOff('phone', 'Time from the phone', 'time.syncSmartPhone'),
      onOff('summer', 'Summer time', 'systemSetting.summerTime.onOff', { rule: Rule.syncSmartPhoneOn }),
      header('Light'),
      onOff('wrist', 'On wrist turn', 'display.lightTiming.wristTurn'),
      onOff('button', 'On a button', 'display.lightTiming.button'),
      ...(isCompanion ? phoneAndAlarms : []),
    ],
    { type: ScreenType.write },
  )
}

/**
 * The order here is the order in the result. Workouts are spread because they can be several
 * pages, one beside the root for each sport.
 */
export const screensOf = (watch: Watch): Row[] => [
  ...(watch.hasActivity ? [activity] : []),
  ...workouts(watch),
  ...(watch.hasFace ? [watchFace(watch)] : []),
  general(watch),
]
