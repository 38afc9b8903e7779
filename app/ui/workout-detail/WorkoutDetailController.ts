/*
 * Shows one recorded workout and leads from it to its neighbours, its menus and its deletion. The
 * constructor starts the reading, either from data read ahead or through read, and both paths end
 * in show, which fills the fields and then looks for what lies beside the workout. Whether the
 * screen shows a session, a leg or a plain workout follows from isMultiSportsAll and
 * multiSportsWorkoutId, and this decides where prev and next come from. Navigation goes through
 * details.locate, after the shared service has been told the target where one is needed.
 * isDeleting is raised while leaving must wait.
 */
import { after } from '@/base/timers'
import { dialogOfWriting } from '@/domain/entity/error/dialogOf'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { ErrorDialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import type { MultiSportsInformationData } from '@/domain/entity/workout/MultiSportsInformationData'
import { UpdateStatus, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutDetailInformationData } from '@/domain/entity/workout/WorkoutDetailInformationData'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import type { WorkoutProductInformationData } from '@/domain/entity/workout/WorkoutProductInformationData'
import type { MapUseCaseServiceImplement } from '@/domain/usecase/map/MapUseCaseServiceImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import {
  WorkoutTransitionPattern,
  type WorkoutDetailSharedServiceImplement,
} from '@/domain/usecase/shared/workout/WorkoutDetailSharedServiceImplement'
import workoutDetail from '@/domain/usecase/workout-detail/module'
import type {
  LegRow,
  WorkoutDetailDataUseCaseServiceImplement,
} from '@/domain/usecase/workout-detail/WorkoutDetailDataUseCaseServiceImplement'
import { EVENT_CATEGORY, VIEW } from '@/domain/usecase/workout-detail/workoutDetailDefine'
import type { WorkoutDetailDeleteUseCaseServiceImplement } from '@/domain/usecase/workout-detail/WorkoutDetailDeleteUseCaseServiceImplement'
import type {
  RecordedWorkout,
  WorkoutDetailUseCaseServiceImplement,
} from '@/domain/usecase/workout-detail/WorkoutDetailUseCaseServiceImplement'
import type {
  Neighbour,
  WorkoutListUseCaseServiceImplement,
} from '@/domain/usecase/workout-list/WorkoutListUseCaseServiceImplement'

/** Milliseconds that a screen slides. */
const COMING = 300

type Heading = ReturnType<WorkoutDetailDataUseCaseServiceImplement['getMapData']>

/** A workout, a leg of a session, or the session as a whole. */
export class WorkoutDetailController {
  static readonly feature = workoutDetail
  /**
   * Eight names for nine constructor parameters, in the same order; the last one,
   * isMultiSportsAll, has to come from whoever makes the controller.
   */
  static readonly inject = [
    'WorkoutDetailUseCaseService',
    'WorkoutDetailDataUseCaseService',
    'WorkoutDetailDeleteUseCaseService',
    'WorkoutDetailSharedService',
    'workoutListUseCaseService',
    'mapUseCaseService',
    'modalDialogService',
    'backKeyService',
  ] as const

  /** Nothing until it is read, null when that fails. */
  workout?: WorkoutInformationData | null
  detail: WorkoutDetailInformationData | null = null
  product: WorkoutProductInformationData | null = null
  heading: Heading = { title: null, date: null, time: null }
  /** Name and totals stand first, also on a slow phone. What takes longer to draw follows once the screen has come in. */
  hasCome = false
  /** Of the session that is shown. */
  legs: readonly LegRow[] = []
  /** The older workout and the newer one, or the legs before and after. */
  prev?: Neighbour
  /**
   * Undefined at the end of the row, and until the neighbours have been found.
   */
  next?: Neighbour
  openMenu: 'edit' | 'share' | null = null
  /** Until the user has read how it ended. */
  isDeleting = false
  loadingFlag = false
  /**
   * Set when this screen shows a leg. It is read once, so a transition prepared for the next
   * screen doesn't change it here.
   */
  readonly multiSportsWorkoutId = this.shared.getMultiSportsAllWorkoutId()

  constructor(
    private readonly details: WorkoutDetailUseCaseServiceImplement,
    private readonly data: WorkoutDetailDataUseCaseServiceImplement,
    private readonly deletion: WorkoutDetailDeleteUseCaseServiceImplement,
    private readonly shared: WorkoutDetailSharedServiceImplement,
    private readonly workouts: Pick<WorkoutListUseCaseServiceImplement, 'getNeibouringWorkoutIds'>,
    maps: Pick<MapUseCaseServiceImplement, 'setupBingmaps'>,
    private readonly dialogs: ModalDialogServiceImplement,
    backKey: BackKeyService,
    private readonly isMultiSportsAll: boolean,
  ) {
    void maps.setupBingmaps()
    const ahead = details.takeReadAhead()
    // Data read ahead serve a plain workout only. A leg also needs its session's data, which read
    // fetches, and a session is read under a category of its own.
    if (ahead && !isMultiSportsAll && !this.multiSportsWorkoutId) void this.show(ahead)
    else void this.read()
    backKey.updateBackKeyDownAction(
      () => (this.openMenu ? this.closeAllMenu() : this.back()),
      () => !this.isDeleting,
    )
  }

  get event(): WorkoutEvent {
    // Needs a workout that has been read. The getters and handlers that use event rely on this
    // too; menus checks for it first.
    return this.workout!.event ?? WorkoutEvent.UN_DEFINE
  }

  get isChildWorkout(): boolean {
    return WorkoutInformationData.isChildWorkout(this.event)
  }

  get menus() {
    if (!this.workout) return { edit: [], share: [] }
    return { edit: this.details.getMenuList(this.event), share: this.details.getShareMenuList(this.event) }
  }

  /** The key. */
  get distanceUnit(): string {
    return this.data.getUnitData(this.event).distance
  }

  readonly closeAllMenu = () => {
    this.openMenu = null
  }

  /**
   * Works without a workout as well, so the user can leave while it is being read or after that
   * has failed.
   */
  readonly back = () => this.details.locate(VIEW.BACK, this.workout?.event ?? WorkoutEvent.UN_DEFINE)

  readonly onClickMenuItem = async (view: VIEW) => {
    this.closeAllMenu()
    // A workout that is still only on the phone can be neither edited, shared nor deleted from the
    // menu; the user is told so instead.
    if (await this.isOnlyHere()) {
      // Stays raised until the dialog's callback lowers it, so the back key waits for the dialog.
      this.isDeleting = true
      return this.dialogs.errorDialogOpen(ErrorDialogPattern.EDLG_DATA_IS_LOCAL_ONLY, () => (this.isDeleting = false))
    }
    if (view === VIEW.DELETE) void this.delete()
    else this.details.locate(view, this.event)
  }

  readonly onChangeWorkoutButtonPressed = (side: 'prev' | 'next') => {
    // The side must have a neighbour, so the caller may offer the button only when prev or next is
    // set.
    const { workoutId, eventId } = this[side]!
    const isBack = side === 'prev'
    // A leg's neighbour is another leg, and the session has to be passed along so that the next
    // screen knows it too.
    if (this.isChildWorkout) return this.pushChildSportDetailView(this[side]!, isBack)
    this.shared.setTransition(null, workoutId, null, eventId, isBack)
    // The neighbour's own event picks the view: from a plain workout the user can arrive at a
    // session, and the other way round.
    this.details.locate(eventId === WorkoutEvent.MULTI_SPORTS ? VIEW.MULTI_SPORTS : VIEW.DETAIL, eventId!, isBack)
  }

  /** From a leg to the one beside it, or, without a side, from the session to a leg. */
  readonly pushChildSportDetailView = ({ workoutId, eventId }: Neighbour, isBack?: boolean) => {
    // On a leg the session is known from the shared service. On the session's own screen there is
    // no such id, and the workout shown is itself the session.
    const session = this.multiSportsWorkoutId ?? this.workout!.workoutId
    this.shared.setTransition(WorkoutTransitionPattern.MULTI_SPORTS_SUMMARY, workoutId, session, eventId, isBack)
    this.details.locate(VIEW.DETAIL, eventId!, isBack)
  }

  /** It may have reached the web since its screen was opened. */
  private async isOnlyHere(): Promise<boolean> {
    const workout = this.workout!
    // Anything but NOT_UPLOAD is settled without reading again.
    if (workout.updateStatus !== UpdateStatus.NOT_UPLOAD) return false
    this.isDeleting = this.loadingFlag = true
    // Merged into the same object, so the comparison below sees the new status, and so does the
    // screen.
    Object.assign(workout, await this.details.getWorkoutInformationData(this.category))
    this.isDeleting = this.loadingFlag = false
    return workout.updateStatus === UpdateStatus.NOT_UPLOAD
  }

  /**
   * Asks first, then deletes and goes back. If the user declines, the early return still passes
   * through finally, which lowers isDeleting.
   */
  private async delete(): Promise<void> {
    this.isDeleting = true
    try {
      if (!(await this.isConfirmed())) return
      this.loadingFlag = true
      await this.deletion.delete(this.workout!)
      // Called directly, so the raised isDeleting doesn't hold it up. loadingFlag stays raised,
      // since the screen is being left.
      this.back()
    } catch (reason) {
      this.loadingFlag = false
      // Awaited, so isDeleting is lowered only after this has finished.
      await tellOfFailure(this.dialogs, reason, DisplayCode.WORKOUT_DELETE, { otherwise: dialogOfWriting })
    } finally {
      this.isDeleting = false
    }
  }

  /**
   * Turns the dialog's two callbacks into one promise: cancel gives false, OK gives true.
   */
  private isConfirmed(): Promise<boolean> {
    return new Promise((resolve) => {
      const answer = (isYes: boolean) => () => resolve(isYes)
      this.dialogs.dialogOpen('', 'MSG_WORKOUT_DELETE', answer(false), 'BTN_CANCEL', answer(true), 'BTN_OK')
    })
  }

  private get category(): EVENT_CATEGORY {
    return this.isMultiSportsAll ? EVENT_CATEGORY.MULTI_SPORTS_ALL : EVENT_CATEGORY.OTHER
  }

  private async read(): Promise<void> {
    const { details, multiSportsWorkoutId } = this
    // Both are read side by side; without a session the second is simply null.
    const [found, session] = await Promise.all([
      details.getRecordedWorkout(this.category),
      multiSportsWorkoutId ? details.getMultiSportsInformationData(multiSportsWorkoutId) : null,
    ])
    await this.show(found, session)
  }

  private async show(found: RecordedWorkout, session?: MultiSportsInformationData | null): Promise<void> {
    // Copied before the check below, so a null workout reaches the screen and shows that the
    // reading failed.
    Object.assign(this, found)
    const { workout } = found
    if (!workout) return
    after(COMING, () => (this.hasCome = true))
    // A leg goes by the name of its session.
    this.heading = { ...this.data.getMapData(workout), ...(session && { title: session.name ?? null }) }
    // Not awaited, so the legs and the neighbours load independently of each other.
    if (this.isMultiSportsAll) void this.readLegs(workout.workoutId!)
    if (this.multiSportsWorkoutId) await this.findLegsBeside(this.multiSportsWorkoutId, workout)
    else await this.findWorkoutsBeside(workout)
  }

  private async readLegs(session: number): Promise<void> {
    // A null answer becomes an empty list, which leaves the session without rows.
    this.legs = this.data.getMultiSportsSummaryData((await this.details.getMultiSportsChildren(session)) ?? [])
  }

  private async findLegsBeside(session: number, { workoutId }: WorkoutInformationData): Promise<void> {
    const found = (await this.details.getMultiSportsChildren(session)) ?? []
    const legs = found.map((leg) => ({ workoutId: leg.workoutId!, eventId: leg.event! }))
    const place = legs.findIndex((leg) => leg.workoutId === workoutId)
    // Without this a place of -1 would make legs[0] the next leg of a workout that isn't in the
    // session at all.
    if (place < 0) return
    // With legs 11, 12 and 13 and 12 on the screen, place is 1, prev is 11 and next is 13. On 11
    // the index is -1, which gives undefined and so no prev.
    this.prev = legs[place - 1]
    this.next = legs[place + 1]
  }

  private async findWorkoutsBeside({ workoutId, event }: WorkoutInformationData): Promise<void> {
    const { older, newer } = await this.workouts.getNeibouringWorkoutIds(workoutId!, event!)
    // Prev means older here, whereas among legs it means the one before in the session.
    this.prev = older
    this.next = newer
  }
}
