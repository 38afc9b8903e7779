/*
 * Builds the screens on which the sets of one kind are listed and edited. The table of kinds holds
 * what differs between them: key prefix, texts, screen types, rules and two functions that make
 * rows. `numberedSets` picks a kind, makes a key function for each numbered place and hands it to
 * those functions, so they deal with the last part of a key alone. The result is a tree: a list
 * page, a page per set below it, and for each set a pattern of one record. It is plain data, which
 * `write` in `rows.ts` flattens later.
 */
import { DataClass, type SportName } from '@/domain/entity/deviceSetting/DeviceSettingConst'
import { ControllerType, DynamicView as Rule, ScreenType } from '@/domain/entity/deviceSetting/SettingForm'
import {
  choice,
  choices,
  decimal,
  header,
  hint,
  hours,
  minutes,
  nameField,
  onOff,
  pace,
  page,
  whole,
  type Row,
} from './rows'

// Settings with a name, of which a watch has several to choose from: laps, paces, speeds, intervals, races.

export type SetKind = keyof typeof kinds
/**
 * Turns the last part of a key into the whole key, so that rows can be described without knowing
 * the sport or the place.
 */
type KeyOf = (name: string) => string

/**
 * What sets one kind apart. The name of its entry in `kinds` must also be a key of
 * `DataClass.addKey`, where `numberedSets` looks it up.
 */
interface Kind {
  /** The first part of its keys. */
  readonly prefix: string
  /**
   * Stands on the page of a set and on the pattern of its records alike.
   */
  readonly title: string
  readonly all: string
  /**
   * The rule for the page of a set, not for the rows on it.
   */
  readonly label: Rule
  readonly screen: ScreenType
  readonly list: ScreenType
  /** Of one set, below its name. */
  readonly rows: (key: KeyOf) => readonly Row[]
  /**
   * Replaced in `numberedSets` for intervals without goals.
   */
  readonly item: ControllerType
  /** Of one record of its list. */
  readonly record: (key: KeyOf, hasGoals: boolean) => readonly Row[]
}

/**
 * Values count from 0 in the order of the words, so Time is 0 and Distance is 1; swapping them
 * would change what a stored value means.
 */
const byTimeOrDistance = choices('Time', 'Distance')
/**
 * How long one record lasts. Both lengths are always among the rows, and their rules decide
 * between them. Without `isProgrammable` the method row has no rule, as in auto laps and interval
 * phases.
 */
const section = (key: KeyOf, isTime: Rule, isDistance: Rule, isProgrammable?: Rule) => [
  choice('method', 'Measured by', key('method'), byTimeOrDistance, { rule: isProgrammable }),
  minutes('time', 'Time', key('time'), { rule: isTime }),
  decimal('distance', 'Distance', key('distance'), { rule: isDistance }),
]

export const zones = choices('Zone 1', 'Zone 2', 'Zone 3', 'Zone 4', 'Zone 5')

/**
 * Rows for one half of an interval. `part` also completes the names of the rules, so it must match
 * their spelling, capital included: 'Rest' gives `intervalRestRangeOn`.
 */
const phase = (part: 'Sprint' | 'Rest', keyOfSet: KeyOf, hasGoals: boolean): Row[] => {
  const name = part.toLowerCase()
  // Puts the phase in front of the last part: 'method' of a sprint becomes
  // `interval.sprint.method_index:runNo1` for the first set of `run`.
  const key: KeyOf = (last) => keyOfSet(`${name}.${last}`)
  const goals = [
    choice('target', 'Target', key('target.type'), choices('Off', 'Heart rate', 'Pace')),
    choice('hr', 'Zone', key('target.value.hr'), zones, { rule: Rule[`interval${part}TargetHrOn`] }),
    hint('unpaired', 'Needs heart-rate sensor', key('target.type'), {
      rule: Rule[`notDisplayInterval${part}HeartRateMonitorOn`],
    }),
    pace('pace', 'Pace', key('target.value.pace'), { rule: Rule[`interval${part}TargetPaceOn`] }),
    onOff('range', 'Range', key('range.onOff'), { rule: Rule[`interval${part}TargetPaceOn`] }),
    minutes('width', 'Range width', key('range.time'), { rule: Rule[`interval${part}RangeOn`] }),
  ]
  const length = section(key, Rule[`interval${part}MethodTime`], Rule[`interval${part}MethodDistance`])
  const rows = [...length, ...(hasGoals ? goals : [])]
  // Both phases stand in the same record, so names such as `sprint-method` and `rest-method` keep
  // their screen keys apart. The rows are copied, and the header, whose name already differs,
  // stays as it is.
  return [header(part), ...rows.map((one) => Object.assign({}, one, { name: `${name}-${one.name}` }))]
}

/**
 * `satisfies` checks the entries and types their parameters, while the names of the kinds stay
 * exact for `SetKind`.
 */
const kinds = {
  autoLap: {
    prefix: 'lap',
    title: 'Auto lap',
    all: 'All lap settings',
    label: Rule.autoLapNoData,
    screen: ScreenType.autoLap_edit_save,
    list: ScreenType.autoLap_list,
    rows: (key) => [
      choice('type', 'Type', key('type'), choices('Distance', 'Time', 'Programmable')),
      decimal('distance', 'Distance', key('distance'), { rule: Rule.autoLapTypeDistance }),
      minutes('time', 'Time', key('time'), { rule: Rule.autoLapTypeTime }),
    ],
    item: ControllerType.autoLapItem,
    record: (key) => section(key, Rule.autoLapMethodTime, Rule.autoLapMethodDistance),
  },
  targetPace: {
    prefix: 'targetPace',
    title: 'Target pace',
    all: 'All target paces',
    label: Rule.targetPaceNoData,
    screen: ScreenType.targetPace_edit_save,
    list: ScreenType.targetPace_list,
    rows: (key) => [
      onOff('timing', 'Programmable', key('timing')),
      onOff('range', 'Range', key('range.onOff')),
      minutes('width', 'Range width', key('range.time'), { rule: Rule.targetPaceRangeOn }),
    ],
    item: ControllerType.targetPaceItem,
    record: (key) => [
      pace('pace', 'Target pace', key('pace')),
      ...section(key, Rule.targetPaceMethodTime, Rule.targetPaceMethodDistance, Rule.targetPaceProgrammableOn),
    ],
  },
  targetSpeed: {
    prefix: 'targetSpeed',
    title: 'Target speed',
    all: 'All target speeds',
    label: Rule.targetSpeedNoData,
    screen: ScreenType.targetSpeed_edit_save,
    list: ScreenType.targetSpeed_list,
    rows: (key) => [
      onOff('timing', 'Programmable', key('timing')),
      onOff('range', 'Range', key('range.onOff')),
      whole('width', 'Range width', key('range.speed'), { rule: Rule.targetSpeedRangeOn }),
    ],
    item: ControllerType.TargetSpeedItem,
    record: (key) => [
      decimal('speed', 'Target speed', key('speed')),
      ...section(key, Rule.targetSpeedMethodTime, Rule.targetSpeedMethodDistance, Rule.targetSpeedProgrammableOn),
    ],
  },
  interval: {
    prefix: 'interval',
    title: 'Interval',
    all: 'All intervals',
    label: Rule.intervalNoData,
    screen: ScreenType.interval_edit_save,
    list: ScreenType.interval_list,
    // The repeats have two keys, `repeat` here and `programableRepeat` in the record, with
    // opposite rules.
    rows: (key) => [
      onOff('timing', 'Programmable', key('timing')),
      whole('repeat', 'Repeats', key('repeat'), { rule: Rule.intervalProgrammableOff }),
    ],
    item: ControllerType.intervalItem2,
    record: (key, hasGoals) => [
      ...phase('Sprint', key, hasGoals),
      ...phase('Rest', key, hasGoals),
      whole('repeats', 'Repeats', key('programableRepeat'), { rule: Rule.intervalProgrammableOn }),
    ],
  },
  race: {
    prefix: 'race',
    title: 'Race',
    all: 'All races',
    label: Rule.raceNoData,
    screen: ScreenType.race_edit_save,
    list: ScreenType.race_list,
    rows: (key) => [
      choice('alarm', 'Warning by', key('alarm.method'), byTimeOrDistance),
      minutes('alarmTime', 'Time', key('alarm.value.time'), { rule: Rule.raceAlarmMethodTime }),
      decimal('alarmDistance', 'Distance', key('alarm.value.distance'), { rule: Rule.raceAlarmMethodDistance }),
    ],
    item: ControllerType.raceItem,
    // These methods count from 1, unlike `byTimeOrDistance`, so that list would give wrong values
    // here.
    record: (key) => [
      decimal('distance', 'Distance', key('distance')),
      choice('method', 'Goal by', key('method'), choices({ 1: 'Time', 2: 'Pace' })),
      hours('time', 'Time', key('value.time'), { rule: Rule.raceSpeedMethodTime }),
      pace('pace', 'Pace', key('value.pace'), { rule: Rule.raceSpeedMethodPace }),
    ],
  },
} as const satisfies Readonly<Record<string, Kind>>

/** The screen that lists all sets of a kind, and their own. Without a sport they are for all of them. */
export function numberedSets(kind: SetKind, sport: SportName | undefined, home: string, hasGoals: boolean): Row {
  // Seen as a `Kind`, every `record` can be called with both arguments, even where an entry takes
  // just the key.
  const { prefix, title, all, label, screen, list, rows, item, record }: Kind = kinds[kind]
  // Must agree with the counts that `readsOf` asks for.
  const count = kind === 'autoLap' && !sport ? 5 : 3
  const sets = Array.from({ length: count }, (_, place) => {
    // The place counts from 1: the second set is `runNo2` for `run` and `No2` without a sport.
    const index = `${sport ? `${sport}No` : 'No'}${place + 1}`
    const key: KeyOf = (name) => `${prefix}.${name}_index:${index}`
    const ofRecord = record(key, hasGoals)
    // Its key is that of the first row that has one. An interval begins with a header, which has
    // none, so the key there is that of the sprint's method.
    const pattern: Row = {
      name: 'item',
      // Where steps have no goals, there are no zones to name.
      controller: kind === 'interval' && !hasGoals ? ControllerType.intervalItem : item,
      title,
      key: ofRecord.find((one) => one.key)?.key,
      rows: ofRecord,
    }
    return page(
      `setting${place + 1}`,
      title,
      [
        nameField('name', 'Name', key('name'), { placeholder: 'STR_DEVSET_MEASUREMENT_SETTINGS_MSG_INPUT_TILE' }),
        ...rows(key),
      ],
      {
        key: key('name'),
        rule: label,
        type: screen,
        list: { addKey: `${DataClass.addKey[kind]}_index:${index}`, pattern },
      },
    )
  })
  // `home` starts with `root.`, so this name is taken whole and not put behind the screen that
  // holds the row.
  return page(`${home}.list`, all, sets, { type: list })
}
