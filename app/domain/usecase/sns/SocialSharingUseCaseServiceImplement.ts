/*
 * Puts a workout into one line of text and opens the phone's sheet to send such a text. createData
 * loads the workout and its detail, gathers day, distance, time, pace and rank as facts, and joins
 * those that have a text. It only builds and copies; opening the sheet is a separate call to
 * share, whose flag createData never touches.
 */
import { ServerSettings } from '@/base/ServerSettings'
import { after } from '@/base/timers'
import { translate } from '@/base/translation'
import { isSwimBasedEvent } from '@/domain/entity/workout/isSwimBasedEvent'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutDetailInformationData } from '@/domain/entity/workout/WorkoutDetailInformationData'
import type { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { dayText } from '@/domain/usecase/settings/dateTexts'
import type { EVENT_CATEGORY } from '@/domain/usecase/workout-detail/workoutDetailDefine'
import type { WorkoutDetailUseCaseServiceImplement } from '@/domain/usecase/workout-detail/WorkoutDetailUseCaseServiceImplement'
import type { Filters } from '@/filter/Filters'
import { above, atLeast } from '@/filter/measure'
import type { Shared, SharingComponentService } from '@/gateway/media/SharingComponentService'

declare module '@/base/registry' {
  interface Services {
    socialsharing: SocialSharingUseCaseServiceImplement
  }
}

/** What has no text isn't said. */
type Fact = string | 0 | null | undefined

/** Until then a second tap opens no second sheet. */
const SHEET_COMES = 1000

/** What a workout tells others, and the phone's sheet to send it. */
export class SocialSharingUseCaseServiceImplement {
  static readonly inject = [
    'sharingComponentService',
    'WorkoutDetailUseCaseService',
    'ApplicationSettingCallService',
    'filters',
  ] as const
  /**
   * True for one second from the start of a share, whatever becomes of that share.
   */
  private processFlg = false

  constructor(
    private readonly sharing: SharingComponentService,
    private readonly workouts: Pick<
      WorkoutDetailUseCaseServiceImplement,
      'getWorkoutInformationData' | 'getWorkoutDetailInfo'
    >,
    private readonly settings: ApplicationSettingCallServiceImplement,
    private readonly filters: Filters,
  ) {}

  /** False where a sheet is just coming. May never end, and rejects with whatever the phone says. */
  async share(shared: Shared): Promise<boolean> {
    if (this.processFlg) return false
    this.processFlg = true
    // The timer alone clears the flag: the promise below may never settle, and waiting for it
    // could block sharing for good. A share that fails at once still holds back the next one until
    // the second is over.
    after(SHEET_COMES, () => (this.processFlg = false))
    await this.sharing.share(shared)
    return true
  }

  /** Of the workout that the detail shows. What it says goes to the clipboard too, but not where it can be seen. */
  async createData(category: EVENT_CATEGORY): Promise<Required<Pick<Shared, 'message' | 'subject'>>> {
    const [workout, detail] = await Promise.all([
      this.workouts.getWorkoutInformationData(category),
      this.workouts.getWorkoutDetailInfo(),
    ])
    const closing = translate('STR_SNS_011')
    // Returns before the copy, so the clipboard keeps what it had.
    if (!workout) return { message: ` ${closing}`, subject: 'Orvanta ' }
    const facts = this.describe(workout, detail)
    const text = join(workout.name, ...facts)
    // Copied without the address, which only the message carries.
    this.sharing.copy(`${text} ${closing}`)
    const { isShared, shareId, name } = workout
    // The description has the facts without the name. They can hold slashes, commas and spaces,
    // hence the encoding: "1,500 m" becomes "1%2C500%20m".
    const address =
      isShared && shareId
        ? `${ServerSettings.Share.SERVER_PATH}/fb_shared_workouts/${shareId}?description=${encodeURIComponent(join(...facts))} `
        : null
    return { message: `${join(text, address)} ${closing}`, subject: `Orvanta ${name ?? ''}` }
  }

  private describe(workout: WorkoutInformationData, detail: WorkoutDetailInformationData | null): Fact[] {
    const { startDateTime, measurementTime, rank } = workout
    // This order is the order in the text. A zero time is left out, while a zero distance is said
    // as 0.000 km.
    return [
      startDateTime ? dayText(startDateTime, this.settings) : null,
      this.distanceOf(workout),
      above(0, measurementTime) && this.filters.laptime(measurementTime),
      detail && this.paceOf(workout.event, detail),
      rank ? translate('STR_SNS_012', { rank }) : null,
    ]
  }

  private distanceOf({ event, swimDistance, distance }: WorkoutInformationData): Fact {
    // A pool swim without a swum distance falls through to the general one and is told in
    // kilometres.
    if (event === WorkoutEvent.POOL_SWIM && atLeast(0, swimDistance) !== null) {
      return this.filters.pooldistance(swimDistance, 'day', false, 'off', 'sns')
    }
    // In open water the watch records only what was swum.
    const metres = distance ?? swimDistance
    // A distance of 0 is kept; only null or undefined goes on to swimDistance, so null with 1500
    // gives 1.500 km.
    return atLeast(0, metres) === null ? null : this.filters.distance(metres, 'day', 3, false, 'off', 'sns')
  }

  /** Rides have a speed instead. */
  private paceOf(
    event: WorkoutEvent | null | undefined,
    { avePace, swimPace, aveSpeed }: WorkoutDetailInformationData,
  ): Fact {
    // Comes first, so that these two say nothing even when the detail has a pace or a speed.
    if (event === WorkoutEvent.MULTI_SPORTS || event === WorkoutEvent.INDOOR_BIKE) return null
    if (event === WorkoutEvent.BIKE) return above(0, aveSpeed) && this.filters.speed(aveSpeed, false, 'sns')
    if (isSwimBasedEvent(event)) return above(0, swimPace) && this.filters.poolpace(swimPace, false, 'sns')
    return above(0, avePace) && this.filters.averagepace(avePace, false, 'sns')
  }
}

/**
 * Drops null, undefined, 0 and empty text, so a missing name leaves no stray comma.
 */
const join = (...parts: Fact[]): string => parts.filter(Boolean).join(', ')
