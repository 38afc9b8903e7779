/*
 * Decides which columns a sport's workout list has, in which order, and which of them are switched
 * on. A table of defaults per sport is the authority: a sport missing from it has no list, and a
 * column missing from its entry is dropped from stored or edited choices. Reading and writing
 * those choices both end in the same merge, which keeps the given order and adds what is lacking.
 * Titles and units are translation keys, looked up only when a column is described.
 */
import type { UnitSystem } from '@/domain/entity/constant/settings'
import { WorkoutDisplayIndex as Column, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutIndexDisplayCondition } from '@/domain/entity/workout/WorkoutIndexDisplayCondition'
import { UnitSystemUtility as Units } from './UnitSystemUtility'

const { MAP, DISTANCE, TIME, PACE, SPEED, PITCH, STRIDE, CALORIE, HEARTRATE, TAG } = Column
const { STEPS, WEATHER, NOTE, TRAINING_EFFECT } = Column
const { UN_DEFINE, RUN, WALK, BIKE, SKI, TREKKING, TRAILRUN, OTHER1, OTHER2, TREADMILL } = WorkoutEvent
const { POOL_SWIM, OPEN_WATER_SWIM, MULTI_SPORTS, INDOOR_RUN, INDOOR_BIKE } = WorkoutEvent

type Columns = readonly Column[]
/** What a list shows until its user wants it otherwise, and what else it can show. */
interface Defaults {
  readonly shown: Columns
  readonly hidden: Columns
}
/**
 * Gives a new object and leaves its argument alone, since several sports share one set of
 * defaults.
 */
const withoutMap = ({ shown, hidden }: Defaults): Defaults => ({ shown: shown.filter((one) => one !== MAP), hidden })

const foot: Defaults = {
  shown: [MAP, DISTANCE, TIME, PACE, CALORIE, HEARTRATE, STEPS, NOTE],
  hidden: [TAG, PITCH, STRIDE, WEATHER, TRAINING_EFFECT],
}
const bike: Defaults = {
  shown: [MAP, DISTANCE, TIME, SPEED, CALORIE, HEARTRATE, NOTE],
  hidden: [TAG, WEATHER, TRAINING_EFFECT],
}
const other: Defaults = {
  shown: [MAP, DISTANCE, TIME, PACE, CALORIE, HEARTRATE, NOTE],
  hidden: [TAG, WEATHER],
}
/**
 * A sport has a list only if it stands here, and the order of the entries is that of `listEvent`.
 */
const lists: ReadonlyMap<WorkoutEvent, Defaults> = new Map([
  [UN_DEFINE, { ...other, hidden: [SPEED, ...other.hidden] }],
  [RUN, foot],
  [WALK, foot],
  [BIKE, bike],
  [SKI, other],
  [TREKKING, foot],
  [TRAILRUN, foot],
  [OTHER1, foot],
  [OTHER2, foot],
  [TREADMILL, withoutMap(foot)],
  [POOL_SWIM, { ...withoutMap(other), hidden: [TAG] }],
  [OPEN_WATER_SWIM, other],
  // Sessions have no pace.
  [MULTI_SPORTS, { ...other, shown: other.shown.filter((one) => one !== PACE) }],
  [INDOOR_RUN, withoutMap(foot)],
  [INDOOR_BIKE, withoutMap(bike)],
])
export const listEvent: readonly WorkoutEvent[] = [...lists.keys()]

interface ColumnInfo {
  /** Keys. */
  readonly title: string
  readonly unit?: string
  readonly width: number
}
/**
 * A column without a unit leaves the third place out. The unit function gets the event first, so
 * those that take only the system are wrapped below.
 */
type Row = readonly [title: string, width: number, unit?: (event: WorkoutEvent, system: UnitSystem) => string]
/**
 * The Record type makes the compiler ask for a row for each column. DATE_AND_TIME has one, though
 * no sport's defaults contain it.
 */
const columns: Readonly<Record<Column, Row>> = {
  [Column.DATE_AND_TIME]: ['001', 6],
  [MAP]: ['003', 6],
  [DISTANCE]: ['004', 4, Units.distanceUnit],
  [TIME]: ['005', 6],
  [PACE]: ['006', 4, Units.paceUnit],
  [SPEED]: ['007', 4, (_, system) => Units.speedUnit(system)],
  [PITCH]: ['008', 4, Units.pitchUnit],
  [STRIDE]: ['009', 4, (_, system) => Units.strideUnit(system)],
  [CALORIE]: ['010', 4, Units.calorieUnit],
  [HEARTRATE]: ['011', 6, Units.heartrateUnit],
  [TAG]: ['012', 6],
  [STEPS]: ['014', 4, Units.stepsUnit],
  [WEATHER]: ['013', 4],
  [NOTE]: ['015', 8],
  [TRAINING_EFFECT]: ['016-2', 8],
}

/** A column of one sport's list. */
export class IndexInformation {
  constructor(
    readonly indexId: Column,
    public isDisplay: boolean,
  ) {}

  info(event: WorkoutEvent, system: UnitSystem): ColumnInfo {
    // The type admits undefined because an index from outside may match no row; it then gets an
    // empty title and no width.
    const row: Row | undefined = columns[this.indexId]
    if (!row) return { title: '', width: 0 }
    const [title, width, unit] = row
    return { title: `STR_WORKOUT_LIST_INDEX-${title}`, unit: unit?.(event, system), width }
  }

  static isListEvent(this: void, event: WorkoutEvent): boolean {
    return lists.has(event)
  }

  static indexesOfEvent(this: void, event: WorkoutEvent): Column[] {
    return defaultIndexInformatinListOfEvent(event).map(({ indexId }) => indexId)
  }

  /**
   * Hidden columns are valid too; only those outside the sport's defaults are not.
   */
  static isValidIndex(this: void, event: WorkoutEvent, index: Column): boolean {
    return IndexInformation.indexesOfEvent(event).includes(index)
  }

  /** From what was stored; each column of the sport once. */
  static createIndexInformationList(
    this: void,
    conditions: readonly WorkoutIndexDisplayCondition[] | null | undefined,
    event: WorkoutEvent,
  ): IndexInformation[] | undefined {
    // Undefined means there is nothing to build from. An empty array is different: for a sport
    // with a list it gives all its columns, switched off.
    if (!conditions || !lists.has(event)) return undefined
    // An incomplete row is skipped, while an order of 0 or a false `isDisplay` counts as given.
    // Sorting before the merge lets the lowest order win when a column is stored twice.
    const stored = conditions
      .filter((one) => one && [one.index, one.isDisplay, one.order].every(isGiven))
      .toSorted((one, next) => one.order - next.order)
    return eachOnce(
      stored.map(({ index, isDisplay }) => new IndexInformation(index, isDisplay)),
      event,
    )
  }

  /** To be stored. */
  static createWorkoutIndexDisplayConditionList(
    this: void,
    list: readonly IndexInformation[] | null | undefined,
    event: WorkoutEvent | null | undefined,
  ): WorkoutIndexDisplayCondition[] | undefined {
    // A sport without a list passes this check and gives an empty array, unlike in the reading
    // method.
    if (!list || !isGiven(event)) return undefined
    const given = list.filter((one) => one && isGiven(one.indexId) && isGiven(one.isDisplay))
    // The order is the place after the merge, so it runs from 0 without gaps. To move a column, a
    // caller only has to move it in the list.
    return eachOnce(given, event).map(({ indexId: index, isDisplay }, order) =>
      Object.assign(new WorkoutIndexDisplayCondition(), { index, isDisplay, order }),
    )
  }
}

/** Always a new list, which its caller may change. A sport without a list has no columns. */
export function defaultIndexInformatinListOfEvent(event: WorkoutEvent): IndexInformation[] {
  const { shown, hidden } = lists.get(event) ?? { shown: [], hidden: [] }
  return [
    ...shown.map((index) => new IndexInformation(index, true)),
    ...hidden.map((index) => new IndexInformation(index, false)),
  ]
}

const isGiven = <Value>(value: Value | null | undefined): value is Value => value !== null && value !== undefined

/** In the given order; columns that an update has brought follow, and wait to be switched on. */
function eachOnce(given: readonly IndexInformation[], event: WorkoutEvent): IndexInformation[] {
  // Both shown and hidden defaults are allowed, in that order.
  const valid = IndexInformation.indexesOfEvent(event)
  const others = valid.map((index) => new IndexInformation(index, false))
  const unique = new Map<Column, IndexInformation>()
  // The given ones go first, so their place and switch win over the hidden copies. With TAG on,
  // then TAG off, the first stays; a Map keeps the order in which keys were added.
  for (const one of [...given, ...others]) {
    if (valid.includes(one.indexId) && !unique.has(one.indexId)) unique.set(one.indexId, one)
  }
  return [...unique.values()]
}
