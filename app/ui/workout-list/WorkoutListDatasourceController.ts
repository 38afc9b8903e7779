/*
 * Fills the table of workouts from a window of rows and translates between pixels on the page and
 * places in the list. It starts with rows and columns fetched ahead, if there are some, and
 * otherwise asks for them; then it scrolls to the place the state has kept. Each scroll reaches
 * `follow`, which lets the window load more and gives maps to the rows in sight after a rest. A
 * place is kept in two parts, the number of a row and its distance from the top of what is in
 * sight.
 */
import type { Scope } from '@/base/Scope'
import { after } from '@/base/timers'
import { WorkoutDisplayIndex, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { CheckboxState } from '@/domain/usecase/shared/workout/CheckboxState'
import { IndexInformation } from '@/domain/usecase/workout-list/IndexInformation'
import type { WorkoutListEntry } from '@/domain/usecase/workout-list/WorkoutListEntry'
import type { WorkoutListStateServiceImplement } from '@/domain/usecase/workout-list/WorkoutListStateServiceImplement'
import type { WorkoutListUseCaseServiceImplement } from '@/domain/usecase/workout-list/WorkoutListUseCaseServiceImplement'
import { firstPlace, MONTH, NEWEST_DATA_INDEX, ROW, type FirstRows } from './FirstRows'
import workoutList from './module'
import { RowWindow } from './RowWindow'

/** What the screen around the list gives it. */
export interface WorkoutListProps {
  /** Rows are ticked and not opened. */
  readonly isShowCheckbox: boolean
  readonly isShowAllbox?: boolean
  readonly checkboxState?: CheckboxState
  /** How many workouts the search finds, once that is known. */
  readonly lengthOfData?: number
}

/** Maps are much work for a phone, and a row that flies by needs none. */
const REST = 300

/** Workouts as an endless table, of which only what is near is here. Taps go to the screen around it as events. */
export class WorkoutListDatasourceController {
  static readonly feature = workoutList
  /**
   * In the order of the constructor's first four parameters; props, scope and `scrolled` follow
   * them there.
   */
  static readonly inject = [
    'workoutListUseCaseService',
    'workoutListStateService',
    'ApplicationSettingCallService',
    'firstRows',
  ] as const

  /**
   * The initialisers from here on read the constructor's parameters, so those must be on `this`
   * before the fields are set.
   */
  readonly unitSystem = this.settings.getUnitSystem()
  readonly initialEventName = this.state.getInitialEvent() ?? WorkoutEvent.UN_DEFINE
  indexInformation: readonly IndexInformation[] = []
  readonly window = new RowWindow<WorkoutListEntry>({
    get: (index, count) => this.workouts.getSum(index, count),
    // Must agree with what is drawn, since all pixels of the window are sums of these heights. A
    // row with a header is taller by MONTH.
    heightOf: ({ isHeader }) => ROW + (isHeader ? MONTH : 0),
    // The prefix tells a multi sport entry from a workout with the same number: "session12" and
    // "12".
    keyOf: ({ event, workoutId }) => `${event === WorkoutEvent.MULTI_SPORTS ? 'session' : ''}${workoutId}`,
    // Read from the props at each call, so a length that becomes known later is seen.
    length: () => this.props.lengthOfData,
    moved: (by) => this.scrolled(by),
  })
  /** Rows that have their maps. */
  withMap: ReadonlySet<WorkoutListEntry> = new Set()
  isLoaded = false
  private readonly ownCheckboxes = new CheckboxState(false)
  private sight = { top: 0, bottom: 0 }
  private stopWaiting?: () => void

  constructor(
    private readonly workouts: WorkoutListUseCaseServiceImplement,
    private readonly state: WorkoutListStateServiceImplement,
    private readonly settings: ApplicationSettingCallServiceImplement,
    firstRows: FirstRows,
    private readonly props: WorkoutListProps,
    private readonly scope: Scope,
    /** Moves what is in sight: by some pixels, or to one. */
    private readonly scrolled: (by: number, from?: number) => void,
  ) {
    scope.on('RELOAD_WORKOUT_DATASOURCE_EVENT', (position) => void this.reload(position))
    scope.on('SAVE_LIST_POSITION_EVENT', () => {
      // The row alone would come back flush with the top; `keepHeight` adds how far it was
      // shifted.
      state.setWorkoutListPositionIndex(this.topVisible)
      this.keepHeight(this.topVisible)
    })
    const ahead = firstRows.take()
    if (ahead) this.showColumns(ahead.columns)
    else void workouts.getIndexInformationList(this.initialEventName).then((columns) => this.showColumns(columns))
    // Place and `rowTop` are both read before the kept place is reset two lines down; later they
    // might be gone.
    const kept = state.getWorkoutListPositionIndex() ?? NEWEST_DATA_INDEX
    const { rowTop } = state
    state.initializeWorkoutListPostionIndex()
    void this.reload(kept, rowTop, ahead?.rows)
  }

  ended(): void {
    // Otherwise the timer of the last scroll would still fire after the list has ended.
    this.stopWaiting?.()
  }

  get checkboxes(): CheckboxState {
    return this.props.checkboxState ?? this.ownCheckboxes
  }

  get topVisible(): number {
    return this.window.placeAt(this.sight.top)
  }

  /** Without a drawing: only new rows ask for one. */
  follow(top: number, bottom: number): void {
    this.sight = { top, bottom }
    this.window.follow(top, bottom)
    this.stopWaiting?.()
    // Each scroll stops the former wait and starts a new one, so maps come once nothing has moved
    // for REST.
    this.stopWaiting = after(REST, () => {
      const { rows, first } = this.window
      // With `first` at 31 and the places 35 to 42 in sight, `from` is 4 and the slice runs from 4
      // up to 12, which is eight rows. A place above the window makes `from` negative, hence the
      // `Math.max` below.
      const from = this.window.placeAt(top) - first
      const inSight = rows.slice(Math.max(from, 0), this.window.placeAt(bottom) - first + 1)
      // A row keeps its map while the window holds it, so scrolling back a little draws nothing
      // anew. Rows the window has dropped fall out here.
      this.withMap = new Set([...rows.filter((row) => this.withMap.has(row)), ...inSight])
    })
  }

  readonly detail = (row: WorkoutListEntry) => {
    if (this.props.isShowCheckbox) return
    const position = this.positionOf(row)
    // The screen stores the position when it hears this; the shift that goes with it is added
    // right after.
    this.scope.emit('TAP_DETAIL_WORKOUT_DATASOURCE_EVENT', row.workoutId, row.event, position)
    this.keepHeight(position)
  }

  readonly click = (row: WorkoutListEntry) => {
    this.scope.emit('TAP_CHECKBOX_WORKOUT_DATASOURCE_EVENT', this.positionOf(row), row)
  }

  /** A row isn't drawn again when others come in above it, so it can't know this itself. */
  private positionOf(row: WorkoutListEntry): number {
    // With `first` at 31, the row at index 4 has place 35. `indexOf` compares objects, so it must
    // be the very row that the window holds.
    return this.window.first + this.window.rows.indexOf(row)
  }

  readonly allCheckClick = () => {
    this.scope.emit('TAP_ALL_CHECKBOX_WORKOUT_DATASOURCE_EVENT')
  }

  private keepHeight(position: number): void {
    // A row at pixel 1200 with the sight starting at 1230 gives -30: it is cut off by 30 at the
    // top. `reload` takes this off again, and 1200 + 30 leads back to 1230.
    this.state.rowTop = this.window.pixelOf(position) - this.sight.top
  }

  private showColumns(columns: readonly IndexInformation[]): void {
    // The date column is put in front whatever the user's columns are; of those, the hidden ones
    // are left out.
    const date = new IndexInformation(WorkoutDisplayIndex.DATE_AND_TIME, true)
    this.indexInformation = [date, ...columns.filter(({ isDisplay }) => isDisplay)]
    this.scope.emit('DID_DATA_LOAD_WORKOUT_DATASOURCE_EVENT')
  }

  private async reload(position: number, rowTop = 0, here?: readonly WorkoutListEntry[]): Promise<void> {
    const start = firstPlace(position, rowTop)
    // Rows fetched ahead are taken as they are, so they must begin at `start`.
    if (here?.length) this.window.begin(start, here)
    else await this.window.reload(start)
    this.isLoaded = true
    const { rows, first, top } = this.window
    // If the window begins elsewhere, as it does when `start` lay beyond the end, the kept place
    // no longer counts and the sight goes to the top of the window. A target above the first pixel
    // becomes 0.
    this.scrolled(0, first === start ? Math.max(this.window.pixelOf(position) - rowTop, 0) : top)
    this.scope.emit(
      rows.length ? 'LIST_LENGTH_ONE_OR_MORE_WORKOUT_DATASOURCE_EVENT' : 'LIST_LENGTH_ZERO_WORKOUT_DATASOURCE_EVENT',
    )
  }
}
