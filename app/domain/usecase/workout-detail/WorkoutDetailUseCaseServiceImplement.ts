import { VO2MAX_INCOMPATIBLE_DEVICE } from '@/domain/entity/device/models'
import type { MultiSportsInformationData } from '@/domain/entity/workout/MultiSportsInformationData'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import type { WorkoutProductInformationData } from '@/domain/entity/workout/WorkoutProductInformationData'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import {
  WorkoutTransitionPattern,
  type WorkoutDetailSharedServiceImplement,
} from '@/domain/usecase/shared/workout/WorkoutDetailSharedServiceImplement'
import type { WorkoutListUseCaseServiceImplement } from '@/domain/usecase/workout-list/WorkoutListUseCaseServiceImplement'
import { ask } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { EVENT_CATEGORY, VIEW } from './workoutDetailDefine'

declare module '@/base/registry' {
  interface Services {
    WorkoutDetailUseCaseService: WorkoutDetailUseCaseServiceImplement
  }
}

interface MenuEntry {
  /** The key of its text. */
  readonly title: string
  readonly view: VIEW
}
const edit: MenuEntry = { title: 'STR_WORKOUT_DETAIL-037', view: VIEW.EDIT }
const menuList: readonly MenuEntry[] = [edit, { title: 'STR_WORKOUT_DETAIL-038', view: VIEW.DELETE }]
/** A leg goes with its session. */
const multiMenuList: readonly MenuEntry[] = [edit]
const shareMenuList: readonly MenuEntry[] = [
  { title: 'STR_WORKOUT_DETAIL-039', view: VIEW.SNS },
  { title: 'STR_WORKOUT_DETAIL-040', view: VIEW.PHOTO },
]

/**
 * Reads what belongs to the workout that `WorkoutDetailSharedService` names, and knows the ways from its screen. What
 * can't be read, or isn't there, is null; nothing rejects.
 *
 * The screen reads the workout itself once and hands it to its parts as `workout`. They ask for the rest by its id: the
 * user may have gone on to another one meanwhile.
 */
export class WorkoutDetailUseCaseServiceImplement {
  static readonly inject = [
    'viewHistoryUseCaseService',
    'WorkoutDetailSharedService',
    'datastoreComponentService',
    'workoutListUseCaseService',
  ] as const

  constructor(
    private readonly history: Pick<ViewHistoryUseCaseServiceImplement, 'push' | 'replaceRootRoute'>,
    private readonly shared: WorkoutDetailSharedServiceImplement,
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly workouts: Pick<WorkoutListUseCaseServiceImplement, 'setWorkoutListPositionIndexWithWorkoutId'>,
  ) {}

  getMenuList(event: WorkoutEvent): readonly MenuEntry[] {
    return WorkoutInformationData.isChildWorkout(event) ? multiMenuList : menuList
  }

  getShareMenuList(event: WorkoutEvent): readonly MenuEntry[] {
    return WorkoutInformationData.isChildWorkout(event) ? [] : shareMenuList
  }

  /** A session comes in the form of a workout: with its own ids and the event `MULTI_SPORTS`. */
  async getWorkoutInformationData(category = EVENT_CATEGORY.OTHER): Promise<WorkoutInformationData | null> {
    if (category !== EVENT_CATEGORY.MULTI_SPORTS_ALL) {
      return orNull(ask(this.datastore.getWorkoutInfoWithWorkoutId, this.currentId))
    }
    const session = await this.getMultiSportsInformationData()
    return session && getWorkoutInformationDataFromMultiSportsInformationData(session)
  }

  getMultiSportsInformationData(multiSportsId = this.currentId): Promise<MultiSportsInformationData | null> {
    return orNull(ask(this.datastore.getMultiSportsInfoWithMultiSportsId, multiSportsId))
  }

  /** The watch, and its heart-rate zones. */
  getWorkoutProductInfo(
    category = EVENT_CATEGORY.OTHER,
    id = this.currentId,
  ): Promise<WorkoutProductInformationData | null> {
    const { getMultiSportsProductInfo, getWorkoutProductInfo } = this.datastore
    const read = category === EVENT_CATEGORY.MULTI_SPORTS_ALL ? getMultiSportsProductInfo : getWorkoutProductInfo
    return orNull(ask(read, id))
  }

  /** In the order of the session. */
  getMultiSportsChildren(multiSportsId: number) {
    return orNull(ask(this.datastore.getMultiSportsChildWorkoutInfoList, multiSportsId))
  }

  getWorkoutDetailInfo(workoutId = this.currentId) {
    return orNull(ask(this.datastore.getWorkoutDetailInfo, workoutId))
  }

  getWorkoutGraphData(workoutId = this.currentId) {
    return orNull(ask(this.datastore.getWorkoutGraphData, workoutId))
  }

  getWorkoutLapData(workoutId = this.currentId) {
    return orNull(ask(this.datastore.getWorkoutLapDataList, workoutId))
  }

  /** Only for runs, and not from every watch. */
  async isShowVo2Max(event: WorkoutEvent, workoutId = this.currentId): Promise<boolean> {
    if (event !== WorkoutEvent.RUN && event !== WorkoutEvent.MULTI_RUN) return false
    const model = (await this.getWorkoutProductInfo(EVENT_CATEGORY.OTHER, workoutId))?.modelType
    return !!model && !VO2MAX_INCOMPATIBLE_DEVICE.includes(model.replaceAll(/\s/g, ''))
  }

  /** Goes to what was chosen for the current workout. `isBack` says from which side it comes. */
  locate(view: VIEW, event: WorkoutEvent, isBack = false): void {
    const id = this.currentId
    const ways: Partial<Record<VIEW, () => unknown>> = {
      [VIEW.BACK]: () => this.back(event),
      [VIEW.DETAIL]: () =>
        this.history.push(`/workout-detail?workoutId=${id}`, isBack ? 'popAnimation' : 'popToRightAnimation'),
      [VIEW.MULTI_SPORTS]: () =>
        this.history.push(
          `/workout-detail?workoutId=${id}&isMultiSportsAll=true`,
          isBack ? 'popAnimation' : 'pushAnimation',
        ),
    }
    ways[view]?.()
  }

  /** Opens the screen anew from which somebody came: those that edit a workout leave no history. */
  private async back(event: WorkoutEvent): Promise<void> {
    const id = this.currentId
    const { CALENDAR, WORKOUTLIST, DASHBOARD, FIND_WORKOUT, ACHIEVEMENT, MULTI_SPORTS_SUMMARY } =
      WorkoutTransitionPattern
    switch (this.shared.getTransition()) {
      case CALENDAR:
        return this.history.replaceRootRoute('/workout-calendar', 'popAnimation')
      case WORKOUTLIST:
        await this.workouts.setWorkoutListPositionIndexWithWorkoutId(id, event)
        return this.history.push('/workout-list', 'popAnimation')
      case DASHBOARD:
        return this.history.push('/dashboard', 'popAnimation')
      case FIND_WORKOUT:
        return this.history.push('/search-workout', 'popAnimation')
      case ACHIEVEMENT:
        return this.history.push('/achievement', 'popAnimation')
      case MULTI_SPORTS_SUMMARY:
        this.shared.setTransition(
          this.shared.getMultiSportsAllWorkoutTransition(),
          this.shared.getMultiSportsAllWorkoutId(),
        )
        // The leg's id only makes the address another one: without that no new screen would be built.
        return this.history.push(`/workout-detail?workoutId=${id}&isMultiSportsAll=true`, 'popAnimation')
    }
  }

  private get currentId(): number {
    return this.shared.getWorkoutId() ?? 0
  }
}

const orNull = <Found>(reading: Promise<Found>): Promise<Found | null> => reading.catch(() => null)

function getWorkoutInformationDataFromMultiSportsInformationData({
  multiSportsId,
  ...session
}: MultiSportsInformationData): WorkoutInformationData {
  return Object.assign(new WorkoutInformationData(), session, {
    workoutId: multiSportsId,
    event: WorkoutEvent.MULTI_SPORTS,
  })
}
