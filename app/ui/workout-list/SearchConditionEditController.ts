/*
 * Turns a search setting into the rows of a form, and what is chosen there back into the setting.
 * The constructor copies the setting in force; `conditions` reads the copy anew at every access,
 * and the `choose` of a row writes to it. A preset is written at once, a range of the user's own
 * after its dialog is confirmed. `search` hands the copy to the shared state and leaves, while
 * `back` alone leaves the setting there as it was.
 */
import type { DateTime } from '@/base/dates'
import { rootScope } from '@/base/Scope'
import { translate, writeDecimal } from '@/base/translation'
import { UnitSystem } from '@/domain/entity/constant/settings'
import { isSwimBasedEvent } from '@/domain/entity/workout/isSwimBasedEvent'
import { EditType, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { SettingOption } from '@/domain/usecase/settings/ApplicationSettingOptions'
import { labelOf } from '@/domain/usecase/settings/labelOf'
import type { DateRange, DistanceRange, TimeRange } from '@/domain/usecase/shared/dialog/inputDialogs'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import { DistanceStrategy } from '@/domain/usecase/workout-edit/DistanceStrategy'
import { TimeStrategy } from '@/domain/usecase/workout-edit/TimeStrategy'
import { WorkoutEditOptions } from '@/domain/usecase/workout-edit/WorkoutEditOptions'
import workoutList from '@/domain/usecase/workout-list/module'
import {
  DateSearchOption,
  distanceChoices,
  DistanceSearchOption,
  TimeSearchOption,
  type Range,
} from '@/domain/usecase/workout-list/searchOptions'
import { SearchSetting } from '@/domain/usecase/workout-list/SearchSetting'
import { UnitSystemUtility } from '@/domain/usecase/workout-list/UnitSystemUtility'
import type { WorkoutListStateServiceImplement } from '@/domain/usecase/workout-list/WorkoutListStateServiceImplement'

type Options = readonly SettingOption<number>[]

/** Keys that count on, for values that do so from 0. */
const counted = (key: string, count: number): Options =>
  Array.from({ length: count }, (_, value) => ({ label: `${key}_00${value + 1}`, value }))
/**
 * Gives the values 0 to 5 with the keys STR_SEARCH_MEASUREDATE_001 to _006. The padding is a fixed
 * "00", so a count above 9 would give keys such as _0010.
 */
const dateOption = counted('STR_SEARCH_MEASUREDATE', 6)
const timeOption = counted('STR_SEARCH_TIME', 6)
const tagOption = counted('STR_SEARCH_TAG', 4)
const eventOption: Options = [
  { label: 'STR_WORKOUT_LIST_TB-015', value: WorkoutEvent.UN_DEFINE },
  ...WorkoutEditOptions.EVENT_FOR_WORKOUT_ADD,
  ...WorkoutEditOptions.EVENT_FOR_MULTISPORTS_SUMMARY,
]

/** What may also be a range of the user's own. */
const ranged = {
  date: { custom: DateSearchOption.CUSTOM, ends: ['customDateFrom', 'customDateTo'] },
  distance: { custom: DistanceSearchOption.CUSTOM, ends: ['customMinDistance', 'customMaxDistance'] },
  time: { custom: TimeSearchOption.CUSTOM, ends: ['customMinTime', 'customMaxTime'] },
} as const
/**
 * These names are also fields of the search setting: `put` and `rangeText` reach them there by the
 * same name.
 */
type Ranged = keyof typeof ranged

/** A condition as its row shows it. */
interface Condition {
  /** A key. */
  readonly title: string
  /**
   * The first option has to be the one that sets no condition, since `isChosen` compares with it.
   */
  readonly options: Options
  /** Nothing where a range was entered: then it can be chosen again, to change the range. */
  readonly value: number | undefined
  /**
   * The range where one was entered, otherwise what `labelOf` finds for the value.
   */
  readonly text: string
  /**
   * Worked out from the stored value, so it is true for an entered range too, although `value` is
   * undefined then.
   */
  readonly isChosen: boolean
  /**
   * For a range of the user's own this opens a dialog and returns before anything has changed.
   */
  readonly choose: (value: number) => void
}

/** Edits a copy of what the list looks for; only a search puts it in force. */
export class SearchConditionEditController {
  static readonly feature = workoutList
  /**
   * The names stand in the order of the constructor's parameters, so both have to change together.
   */
  static readonly inject = [
    'workoutListStateService',
    'ApplicationSettingCallService',
    'modalDialogService',
    'viewHistoryUseCaseService',
    'backKeyService',
  ] as const

  /**
   * `reset` puts another object here, so read it through `this` and don't hold on to it.
   */
  searchSetting: SearchSetting
  /** A range is being entered. */
  isDialogDisplay = false
  /**
   * Taken once at the start, because the event in the copy changes while the user edits; `reset`
   * needs the first one.
   */
  private readonly isInitialEventUndefine: boolean
  private readonly timeStrategy: TimeStrategy

  constructor(
    private readonly state: WorkoutListStateServiceImplement,
    settings: ApplicationSettingCallServiceImplement,
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKeys: BackKeyService,
  ) {
    // Has to come first: the `!` below counts on a setting being there, and the initial event is
    // read after this as well.
    if (!state.getSearchSetting()) state.transite(WorkoutEvent.UN_DEFINE)
    this.isInitialEventUndefine = state.getInitialEvent() === WorkoutEvent.UN_DEFINE
    this.searchSetting = state.getSearchSetting()!.copy()
    // The unit is that of the settings now, whatever the copied search was made with. Distance
    // choices and the distance dialog go by it.
    this.searchSetting.unitSystem = settings.getUnitSystem()
    this.timeStrategy = TimeStrategy.create(settings.getDateTimeFormat(), settings.getTimeStyle())
    // The second function says no while a range is being entered, so that the back key doesn't
    // leave the form beneath the dialog.
    backKeys.updateBackKeyDownAction(this.back, () => !this.isDialogDisplay)
  }

  /**
   * Built again at each read, so the rows follow the copy without being told of a change.
   */
  get conditions(): readonly Condition[] {
    const { event, date, distance, time, tag, customMinDistance, customMaxDistance } = this.searchSetting
    // An empty `range` counts like null: the text of the option stands in for it and `value` stays
    // set. That is the case for a custom distance with both ends open.
    const condition = (
      title: string,
      options: Options,
      value: number,
      choose: Condition['choose'],
      range?: string | null,
    ): Condition => ({
      title,
      options,
      choose,
      value: range ? undefined : value,
      text: range || labelOf(options, value),
      isChosen: value !== options[0].value,
    })
    // Options and unit come together, so an entered distance is written in the same unit as the
    // presets beside it.
    const [distanceOption, unit] = this.distanceOption()
    return [
      condition('STR_SEARCH_006', eventOption, event, this.chooseEvent),
      condition(
        'STR_WORKOUT_LIST_INDEX-001',
        dateOption,
        date,
        (value) => this.choose('date', value),
        this.rangeText('date', (day: DateTime) => this.timeStrategy.dateString(day)),
      ),
      condition(
        'STR_SEARCH_005',
        distanceOption,
        distance,
        (value) => this.choose('distance', value),
        distance === DistanceSearchOption.CUSTOM
          ? distanceRangeString([customMinDistance, customMaxDistance], unit)
          : null,
      ),
      condition(
        'STR_SEARCH_CUSTOM_008',
        timeOption,
        time,
        (value) => this.choose('time', value),
        this.rangeText('time', (seconds: number) => this.timeStrategy.measurementTimeString(seconds)),
      ),
      condition('STR_WORKOUT_LIST_INDEX-012', tagOption, tag, (value) => (this.searchSetting.tag = value)),
    ]
  }

  /**
   * `nameRound` takes no argument and works on the setting, so the name must be stored before it.
   * What is kept may then differ from what was typed.
   */
  readonly nameDidNgChange = (name: string) => {
    this.searchSetting.name = name
    this.searchSetting.nameRound()
  }

  /**
   * The unit stays, and so does the sport chosen at this moment, unless the screen began without
   * one. The list itself notices nothing until `search`.
   */
  readonly reset = () => {
    const { unitSystem, event } = this.searchSetting
    this.searchSetting = new SearchSetting(unitSystem, this.isInitialEventUndefine ? WorkoutEvent.UN_DEFINE : event)
  }

  /** Whoever keeps a selection hears of it first, and begins a new one. */
  readonly search = () => {
    rootScope.emit('DID_SEARCH_SEARCH_CONDITION_EDIT_CONTROLLER_EVENT')
    // The remembered place counts rows of the old result and would mean another workout in the new
    // one.
    this.state.initializeWorkoutListPostionIndex()
    // The object itself is passed on and not a further copy; the form is left right after.
    this.state.setSearchSetting(this.searchSetting)
    this.back()
  }

  readonly back = () => this.history.pop('popToBottomAnimation')

  /**
   * Distances go only when the change leads into or out of POOL_SWIM: then the value becomes 0 and
   * both custom ends are dropped. Between two other sports they stay. The comparison needs the old
   * event, so the new one is stored last.
   */
  private readonly chooseEvent = (event: WorkoutEvent) => {
    const { POOL_SWIM } = WorkoutEvent
    // In a pool distances are others.
    if ((this.searchSetting.event === POOL_SWIM) !== (event === POOL_SWIM)) this.put('distance', 0)
    this.searchSetting.event = event
  }

  /** A range is asked for first; who cancels that keeps what was chosen before. */
  private choose(name: Ranged, value: number): void {
    // Without ends given, `put` also clears a range that was entered before.
    if (value !== ranged[name].custom) return this.put(name, value)
    this.isDialogDisplay = true
    const close = () => {
      this.isDialogDisplay = false
    }
    // One end is enough: 5 and null stay a custom range, and so do 0 and null, as 0 counts as
    // given. With both ends missing, 0 is stored in place of the custom value.
    this.askForRange(name, close, (...ends) => {
      close()
      this.put(name, ends.some(isGiven) ? value : 0, ends)
    })
  }

  /**
   * Opens the dialog that fits, filled with the ends there are now, and brings its answer into one
   * form: two ends, the lower or earlier one first. It returns at once; the answer comes through
   * `confirm`.
   */
  private askForRange(name: Ranged, cancel: () => void, confirm: (...ends: unknown[]) => void): void {
    const { event, unitSystem, customDateFrom, customDateTo, customMinTime, customMaxTime } = this.searchSetting
    // Ends that aren't set are undefined in the setting, but go to the distance dialog as null.
    const { customMinDistance = null, customMaxDistance = null } = this.searchSetting
    if (name === 'date') {
      const data = { customStartDate: customDateFrom, customEndDate: customDateTo }
      const read = (range: DateRange) => confirm(range.customStartDate, range.customEndDate)
      return this.dialogs.inputDateRangeDialogOpen(data, cancel, 'BTN_CANCEL', read, 'BTN_OK')
    }
    if (name === 'time') {
      const data = { minTime: customMinTime, maxTime: customMaxTime, strategy: this.timeStrategy }
      const read = (range: TimeRange) => confirm(range.minTime, range.maxTime)
      return this.dialogs.inputTimeRangeDialogOpen(data, cancel, 'BTN_CANCEL', read, 'BTN_OK')
    }
    // Made for each dialog, since it depends on the sport, which may have changed. The time
    // strategy depends on settings alone and is made once.
    const strategy = DistanceStrategy.create(event, unitSystem, isSwimBasedEvent(event), EditType.ALL_EDIT)
    const data = { minDistance: customMinDistance, maxDistance: customMaxDistance, strategy }
    const read = (range: DistanceRange) => confirm(range.minDistance, range.maxDistance)
    this.dialogs.inputDistanceRangeDialogOpen(data, cancel, 'BTN_CANCEL', read, 'BTN_OK')
  }

  /**
   * Value and ends are written together, so no end outlasts the choice it belongs to.
   * `put('distance', 0)` sets `distance` to 0 and both custom distances to undefined. An end of 0
   * is kept, as `??` replaces null and undefined alone.
   */
  private put(name: Ranged, value: number, [first, last]: readonly unknown[] = []): void {
    const [from, to] = ranged[name].ends
    Object.assign(this.searchSetting, { [name]: value, [from]: first ?? undefined, [to]: last ?? undefined })
  }

  /** An open end shows nothing. */
  private rangeText<End>(name: Ranged, write: (end: End) => string): string | null {
    // Null lets the row show the label of its option.
    if (this.searchSetting[name] !== ranged[name].custom) return null
    // With the first end alone the text is that end and " - " after it. Distances are written by
    // another function, which has words for an open end.
    return ranged[name].ends
      .map((name) => this.searchSetting[name])
      .map((end) => (isGiven(end) ? write(end as End) : ''))
      .join(' - ')
  }

  /** The choices in the unit of the sport, and that unit. */
  private distanceOption(): [options: Options, unit: string] {
    const { event, unitSystem } = this.searchSetting
    const choices = distanceChoices[event === WorkoutEvent.POOL_SWIM ? 'pool' : 'land']
    const unit = translate(UnitSystemUtility.distanceUnit(event, unitSystem))
    // Every unit system but the metric one gets the imperial choices. These labels are finished
    // text with the unit in it, while the first and last options carry keys.
    const ranges = choices[unitSystem === UnitSystem.METRIC ? 'metric' : 'imperial'].map(({ value, range }) => ({
      label: distanceRangeString(range, unit),
      value,
    }))
    // Must stay in front, as `conditions` takes the first option for the one that isn't chosen.
    const any = { label: 'STR_SEARCH_DISTANCE_001', value: DistanceSearchOption.NOT_SPECIFIED }
    return [[any, ...ranges, { label: 'STR_SEARCH_DISTANCE_028', value: DistanceSearchOption.CUSTOM }], unit]
  }
}

const isGiven = (end: unknown): boolean => end !== undefined && end !== null

/** "5 - 15 km", "5 km or less". */
function distanceRangeString(range: Range, unit: string): string {
  // The tests below look at the written text and not at the number, where a 0 would pass for a
  // missing end.
  const [least, most] = range.map((end) => (isGiven(end) ? writeDecimal(end!) : ''))
  if (least && most) return `${least} - ${most} ${unit}`
  if (most) return `${most} ${unit} ${translate('STR_SEARCH_DISTANCE_030')}`
  // Both ends open give an empty text, which `conditions` treats as no range.
  return least ? `${least} ${unit} ${translate('STR_SEARCH_DISTANCE_029')}` : ''
}
