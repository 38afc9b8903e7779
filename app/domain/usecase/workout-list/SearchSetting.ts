/*
 * Holds what the user searches for and turns it into the data of a query. Each criterion is
 * resolved by its own method, from the custom ends or a table of presets, and an end that stays
 * undefined restricts nothing. The same search is built in two forms that differ only in how the
 * days are written. Building it also shortens the name held here.
 */
import { DateTime, isoDay } from '@/base/dates'
import { ValidationUtil } from '@/base/ValidationUtil'
import type { UnitSystem } from '@/domain/entity/constant/settings'
import { isSwimBasedEvent } from '@/domain/entity/workout/isSwimBasedEvent'
import { EditType, WorkoutEvent, type WorkoutType } from '@/domain/entity/workout/workoutDefine'
import { DistanceStrategy } from '@/domain/usecase/workout-edit/DistanceStrategy'
import { WorkoutSearchData } from '@/gateway/datastore/WorkoutSearchData'
import {
  DateSearchOption,
  distanceRanges,
  DistanceSearchOption,
  pastDays,
  TagSearchOption,
  tagTypes,
  timeRanges,
  TimeSearchOption,
  type Range,
} from './searchOptions'

export const MAX_WORKOUT_TITLE_LENGTH = 50

/** What the user looks for in the list. The custom ends count only while `CUSTOM` is chosen, and each may be open. */
export class SearchSetting {
  /**
   * The check for a specified search tests these four for truth, so NOT_SPECIFIED has to be falsy
   * in each enum.
   */
  date = DateSearchOption.NOT_SPECIFIED
  distance = DistanceSearchOption.NOT_SPECIFIED
  time = TimeSearchOption.NOT_SPECIFIED
  tag = TagSearchOption.NOT_SPECIFIED
  customDateFrom?: DateTime
  customDateTo?: DateTime
  /** In the unit in which the sport's distances are shown. */
  customMinDistance?: number | null
  customMaxDistance?: number | null
  /** Seconds. */
  customMinTime?: number
  customMaxTime?: number
  name?: string

  constructor(
    public unitSystem: UnitSystem,
    /** `UN_DEFINE` for all. */
    public event: WorkoutEvent,
  ) {}

  /** To edit; nothing in it is shared that can change. */
  copy(): SearchSetting {
    return Object.assign(new SearchSetting(this.unitSystem, this.event), this)
  }

  isSpecified(): boolean {
    return this.event !== WorkoutEvent.UN_DEFINE || this.isSpecifiedWithoutEvent()
  }

  isSpecifiedWithoutEvent(): boolean {
    return Boolean(this.date || this.distance || this.time || this.tag || this.name)
  }

  isTagSpecified(): boolean {
    return this.tag !== TagSearchOption.NOT_SPECIFIED
  }

  nameRound(): void {
    // Counts UTF-16 units and never leaves half a pair, so 49 letters and an emoji become 49
    // units, not 50.
    if (this.name) this.name = ValidationUtil.sanitizeForSurrogatePair(this.name, MAX_WORKOUT_TITLE_LENGTH)
  }

  /** Relative days count from now. The database reads the phone's own days, whatever the "Z" says. */
  workoutSearchData(): WorkoutSearchData {
    // An open end stays undefined instead of becoming text. The last day is included up to its
    // last second.
    const [from, to] = this.dateSetting(this.date, this.customDateFrom, this.customDateTo)
    return this.searchFor(from && `${from}T00:00:00Z`, to && `${to}T23:59:59Z`)
  }

  /** The web copies by bare days. */
  workoutSearchDataForCooperation(): WorkoutSearchData {
    return this.searchFor(...this.dateSetting(this.date, this.customDateFrom, this.customDateTo))
  }

  private searchFor(from?: string, to?: string): WorkoutSearchData {
    const { event, unitSystem } = this
    // Needed here only to convert distances, which depends on the sport and the unit system.
    const strategy = DistanceStrategy.create(event, unitSystem, isSwimBasedEvent(event), EditType.ALL_EDIT)
    const { distance, customMinDistance, customMaxDistance } = this
    const [minDistance, maxDistance] = this.distanceSetting(distance, customMinDistance, customMaxDistance, strategy)
    const [minTime, maxTime] = this.timeSetting(this.time, this.customMinTime, this.customMaxTime)
    // Has to come before the name is read below, or the search word could exceed the limit.
    this.nameRound()
    return Object.assign(new WorkoutSearchData(), {
      event: event === WorkoutEvent.UN_DEFINE ? undefined : event,
      from,
      to,
      minDistance,
      maxDistance,
      minTime,
      maxTime,
      tagArray: this.tagSetting(this.tag),
      searchWord: this.name,
    })
  }

  dateSetting(date: DateSearchOption, customDateFrom?: DateTime, customDateTo?: DateTime): [string?, string?] {
    if (date === DateSearchOption.CUSTOM) {
      return [customDateFrom && isoDay(customDateFrom), customDateTo && isoDay(customDateTo)]
    }
    // An option without an entry leaves both ends open. Today is read once, so both ends come from
    // the same moment, and months are counted by the calendar: from 31 March 2024 back to 29
    // February.
    const past = pastDays[date]
    const today = DateTime.local()
    return past ? [isoDay(today.minus(past)), isoDay(today)] : []
  }

  /** Metres. */
  distanceSetting(
    distance: DistanceSearchOption,
    customMinDistance: number | null | undefined,
    customMaxDistance: number | null | undefined,
    strategy: Pick<DistanceStrategy, 'meterValueFromValue'>,
  ): Range {
    const isCustom = distance === DistanceSearchOption.CUSTOM
    // Presets are in the sport's display unit just like custom ends, so both take the same
    // conversion: 2.5 for a metric run becomes 2500.
    const range = isCustom ? [customMinDistance, customMaxDistance] : (distanceRanges.get(distance) ?? [])
    // An empty range leaves both ends undefined, and a null from the conversion becomes undefined
    // too.
    const [least, most] = range.map((end) => strategy.meterValueFromValue(end) ?? undefined)
    return [least, most]
  }

  timeSetting(time: TimeSearchOption, customMinTime?: number, customMaxTime?: number): Range {
    // Presets and custom ends are both in seconds already, so nothing is converted.
    return time === TimeSearchOption.CUSTOM ? [customMinTime, customMaxTime] : (timeRanges[time] ?? [])
  }

  tagSetting(tag: TagSearchOption): readonly WorkoutType[] | undefined {
    return tagTypes[tag]
  }
}
