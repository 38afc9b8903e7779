import { ReadAhead } from '@/base/ReadAhead'
import type { MultiSportsInformationData } from '@/domain/entity/workout/MultiSportsInformationData'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutDetailInformationData } from '@/domain/entity/workout/WorkoutDetailInformationData'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import type { WorkoutProductInformationData } from '@/domain/entity/workout/WorkoutProductInformationData'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import {
  WorkoutTransitionPattern,
  type WorkoutDetailSharedServiceImplement,
} from '@/domain/usecase/shared/workout/WorkoutDetailSharedServiceImplement'
import {
  WorkoutEditMode,
  type WorkoutEditUseCaseServiceImplement,
} from '@/domain/usecase/workout-edit/WorkoutEditUseCaseServiceImplement'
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

const { CALENDAR, WORKOUTLIST, DASHBOARD, ACHIEVEMENT, MULTI_SPORTS_SUMMARY } = WorkoutTransitionPattern
const origins: Partial<Record<WorkoutTransitionPattern, (id: number) => string>> = {
  [WORKOUTLIST]: () => '/workout-list',
  [DASHBOARD]: () => '/dashboard',
  [ACHIEVEMENT]: () => '/achievement',
  // The id is that of the leg. It only makes the address another one, without which no new screen would be built.
  [MULTI_SPORTS_SUMMARY]: (id) => `/workout-detail?workoutId=${id}&isMultiSportsAll=true`,
}

/** Screens that edit a workout, each in its own way. */
const editors: Partial<Record<VIEW, string>> = {
  [VIEW.EDIT]: '/workout-edit',
  [VIEW.MEMO]: '/workout-edit/true',
  [VIEW.SNS]: '/sns-edit',
  [VIEW.PHOTO]: '/photo-edit',
}

/** What all parts of the screen show. */
export interface RecordedWorkout {
  readonly workout: WorkoutInformationData | null
  readonly detail: WorkoutDetailInformationData | null
  /** The watch, and its heart-rate zones. */
  readonly product: WorkoutProductInformationData | null
}

/**
 * Reads what belongs to the workout that `WorkoutDetailSharedService` names, and knows the ways from its screen. What
 * can't be read, or isn't there, is null; nothing rejects.
 *
 * The screen reads a `RecordedWorkout` once for all its parts. For more they ask by the workout's id: the user may have
 * gone on to another one meanwhile.
 */
export class WorkoutDetailUseCaseServiceImplement {
  static readonly inject = [
    'viewHistoryUseCaseService',
    'WorkoutDetailSharedService',
    'datastoreComponentService',
    'workoutListUseCaseService',
    'workoutEditUseCaseService',
  ] as const
  private readonly ahead = new ReadAhead(() => this.getRecordedWorkout(EVENT_CATEGORY.OTHER))

  constructor(
    private readonly history: Pick<ViewHistoryUseCaseServiceImplement, 'push' | 'replaceRootRoute' | 'visit'>,
    private readonly shared: WorkoutDetailSharedServiceImplement,
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly workouts: Pick<WorkoutListUseCaseServiceImplement, 'setWorkoutListPositionIndexWithWorkoutId'>,
    private readonly editing: Pick<WorkoutEditUseCaseServiceImplement, 'setTransition'>,
  ) {
    shared.opened = () => this.ahead.begin()
  }

  /** For the screen that comes next. */
  takeReadAhead(): RecordedWorkout | undefined {
    const found = this.ahead.take()
    return found?.workout?.workoutId === this.currentId ? found : undefined
  }

  async getRecordedWorkout(category: EVENT_CATEGORY): Promise<RecordedWorkout> {
    const [workout, detail, product] = await Promise.all([
      this.getWorkoutInformationData(category),
      // Under the number of a session there is the detail of some other workout.
      category === EVENT_CATEGORY.MULTI_SPORTS_ALL ? null : this.getWorkoutDetailInfo(),
      this.getWorkoutProductInfo(category),
    ])
    return { workout, detail, product }
  }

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

  /** Goes to what was chosen for the current workout. `isBack` says from which side it comes. */
  locate(view: VIEW, event: WorkoutEvent, isBack = false): void {
    const id = this.currentId
    switch (view) {
      case VIEW.BACK:
        return void this.back(event)
      case VIEW.DETAIL:
        return this.history.push(`/workout-detail?workoutId=${id}`, isBack ? 'popAnimation' : 'popToRightAnimation')
      case VIEW.MULTI_SPORTS:
        return this.history.push(
          `/workout-detail?workoutId=${id}&isMultiSportsAll=true`,
          isBack ? 'popAnimation' : 'pushAnimation',
        )
    }
    const editor = editors[view]
    if (!editor) return
    const { UPDATE_MULTI_SPORTS_SUMMARY, UPDATE_WORKOUT } = WorkoutEditMode
    this.editing.setTransition(event === WorkoutEvent.MULTI_SPORTS ? UPDATE_MULTI_SPORTS_SUMMARY : UPDATE_WORKOUT, {
      workoutIdOrMultiSportsId: id,
    })
    this.history.push(editor, 'pushFromBottomAnimation')
  }

  /** Opens the screen anew from which somebody came: those that edit a workout leave no history. */
  private async back(event: WorkoutEvent): Promise<void> {
    const id = this.currentId
    const visit = this.history.visit()
    const origin = this.shared.getTransition()
    if (origin === CALENDAR) return this.history.replaceRootRoute('/workout-calendar', 'popAnimation')
    if (origin === WORKOUTLIST) await this.workouts.setWorkoutListPositionIndexWithWorkoutId(id, event)
    if (!visit.isHere()) return
    if (origin === MULTI_SPORTS_SUMMARY) {
      const session = this.shared.getMultiSportsAllWorkoutId()
      this.shared.setTransition(this.shared.getMultiSportsAllWorkoutTransition(), session)
    }
    const path = origins[origin]?.(id)
    if (path) this.history.push(path, 'popAnimation')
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
