/*
 * Reads the workout list from the phone's database and changes it there and on the web. Most reads
 * take the search setting from the shared state, or one for all sports if there is none, and pick
 * one of three database operations by its event: all sports, multi-sport sessions or single
 * workouts. Places given to callers count from 1, database offsets and positions from 0. The place
 * to return to is written back into the state. Deleting goes to the web before the phone, and
 * raises the flag for a synchronisation.
 */
import { inSlices } from '@/base/inSlices'
import type { DataSyncUseCaseServiceImplement } from '@/domain/data/webSync/DataSyncUseCaseServiceImplement'
import { dialogOfReading } from '@/domain/entity/error/dialogOf'
import { ErrorObject } from '@/domain/entity/error/ErrorObject'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { CheckboxData } from '@/domain/usecase/shared/workout/CheckboxState'
import { ask, rethrowAs } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import type { WorkoutSearchData } from '@/gateway/datastore/WorkoutSearchData'
import { BaseOfWorkoutSearchData } from '@/gateway/web/BaseOfWorkoutSearchData'
import { defaultIndexInformatinListOfEvent, IndexInformation } from './IndexInformation'
import { SearchSetting } from './SearchSetting'
import { WorkoutListEntry } from './WorkoutListEntry'
import type { WorkoutListStateServiceImplement } from './WorkoutListStateServiceImplement'

declare module '@/base/registry' {
  interface Services {
    workoutListUseCaseService: WorkoutListUseCaseServiceImplement
  }
}

/**
 * Both members are null together when there is no neighbour. The id needs the event beside it,
 * because sessions and workouts are stored apart.
 */
export interface Neighbour {
  readonly workoutId: number | null
  readonly eventId: WorkoutEvent | null
}
const nobody: Neighbour = { workoutId: null, eventId: null }

const { UN_DEFINE, MULTI_SPORTS } = WorkoutEvent
/** The phone's database takes so many ids at once. */
const MOST_IDS = 100

/** Workouts as the list shows them: what the search of its state finds, newest first. Places count from 1. */
export class WorkoutListUseCaseServiceImplement {
  static readonly inject = [
    'datastoreComponentService',
    'webManagerService',
    'dataSyncUseCaseService',
    'ApplicationSettingCallService',
    'workoutListStateService',
  ] as const

  constructor(
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly webManager: Pick<WebManagerServiceImplement, 'deleteWorkouts'>,
    private readonly dataSync: Pick<DataSyncUseCaseServiceImplement, 'setNeedDataSync'>,
    private readonly settings: Pick<
      ApplicationSettingCallServiceImplement,
      'getUserId' | 'getUnitSystem' | 'getTimeStyle'
    >,
    private readonly state: WorkoutListStateServiceImplement,
  ) {}

  getSearchSetting(): SearchSetting | null {
    return this.state.getSearchSetting()
  }

  /**
   * The callback form of `getSum`. A failure is passed on as it came, without `classifyError`.
   */
  summary(
    successCallback: (entries: WorkoutListEntry[]) => void,
    failureCallback: (error: unknown) => void,
    index: number,
    count: number,
  ): void {
    void this.getSum(index, count).then(successCallback, failureCallback)
  }

  /** -1 for all from there on. */
  async getSum(index: number, count: number): Promise<WorkoutListEntry[]> {
    // One more tells whether the first of them begins a month.
    const before = index === 1 ? 0 : 1
    // With nothing set in the state, the list is that of all sports without a restriction.
    const setting = this.getSearchSetting() ?? this.everything(UN_DEFINE)
    // Places count from 1, offsets from 0. For index 21 and count 20, `before` is 1, so 21 rows
    // are read from offset 19, which are places 20 to 40. For index 1 there is no row before, and
    // the offset is 0.
    const search = Object.assign(setting.workoutSearchData(), {
      limit: count === -1 ? -1 : count + before,
      offset: index - 1 - before,
    })
    const { getAllWorkoutInfoList, getMultiSportsInfoList, getWorkoutInfoList } = this.datastore
    const user = this.settings.getUserId()
    const records =
      setting.event === MULTI_SPORTS
        ? await ask(getMultiSportsInfoList, user, search)
        : await ask(setting.event === UN_DEFINE ? getAllWorkoutInfoList : getWorkoutInfoList, user, search)
    const timeStyle = this.settings.getTimeStyle()
    // Each entry gets the record above it to compare with; the first of the whole list gets
    // undefined. The extra row is cut off only after it has served the next one, so the entries
    // returned for a later page begin with index 1.
    return records.map((record, at) => new WorkoutListEntry(at, record, records[at - 1], timeStyle)).slice(before)
  }

  getAllWorkoutList(): Promise<WorkoutListEntry[]> {
    return this.getSum(1, -1).catch(rethrowAs((error) => this.classifyError(null, error), this.classifyError))
  }

  getSearchResultCount(): Promise<number> {
    return this.getWorkoutCount(this.getSearchSetting() ?? this.everything(UN_DEFINE))
  }

  /** Without a search. */
  getAllWorkoutCount(): Promise<number> {
    // Counts for the sport that the list was opened for, whatever the search has narrowed since.
    // Opened for runs, it gives the number of all runs even while a search shows fewer.
    return this.getWorkoutCount(this.everything(this.state.getInitialEvent() ?? UN_DEFINE))
  }

  getWorkoutCount(searchSetting: SearchSetting): Promise<number> {
    const { getAllWorkoutInfoCount, getMultiSportsInfoCount, getWorkoutInfoCount } = this.datastore
    // The counting operation must match the one that `getSum` reads with, or the count and the
    // rows would belong to different lists.
    const count = choose(searchSetting, getAllWorkoutInfoCount, getMultiSportsInfoCount, getWorkoutInfoCount)
    return ask(count, this.settings.getUserId(), searchSetting.workoutSearchData()).catch(
      rethrowAs((error) => new ErrorObject(dialogOfReading(error.errorCode), null), this.classifyError),
    )
  }

  getAllWorkoutInfoList(userId: string, workoutSearchData: WorkoutSearchData) {
    return ask(this.datastore.getAllWorkoutInfoList, userId, workoutSearchData)
  }

  /** What lies beside a workout in the list, which needn't be on show. Never fails; what isn't found is null. */
  async getNeibouringWorkoutIds(
    currentId: number,
    workoutEvent: WorkoutEvent,
  ): Promise<{ newer: Neighbour; older: Neighbour }> {
    const setting = this.getSearchSetting() ?? this.everything(UN_DEFINE)
    // `findBeside` fills this in step by step. If a later read fails, what was already found is
    // still returned.
    const found = { newer: nobody, older: nobody }
    try {
      // Among all sports the neighbour may be of another sport, so it is read by its place. In a
      // list of one sport the database gives both ids at once, and their event is that of the
      // list.
      if (setting.event === UN_DEFINE) await this.findBeside(currentId, workoutEvent, setting, found)
      else {
        const { getPreviousAndNextMultiSportsId, getPreviousAndNextWorkoutId } = this.datastore
        const read = setting.event === MULTI_SPORTS ? getPreviousAndNextMultiSportsId : getPreviousAndNextWorkoutId
        const ids = await ask(read, this.settings.getUserId(), currentId, setting.workoutSearchData())
        // The ids come newer first. Only one above 0 is a workout; anything else becomes `nobody`.
        const [newer, older] = ids.map((id) => (id > 0 ? { workoutId: id, eventId: setting.event } : nobody))
        return { newer, older }
      }
    } catch (reason) {
      console.warn('The workouts beside this one are unknown', reason)
    }
    return found
  }

  private async findBeside(
    currentId: number,
    workoutEvent: WorkoutEvent,
    setting: SearchSetting,
    found: { newer: Neighbour; older: Neighbour },
  ): Promise<void> {
    const user = this.settings.getUserId()
    // The count is the upper limit for the offsets below. Both it and the position must come from
    // the same setting as the rows.
    const count = await this.getWorkoutCount(setting)
    const position = await this.getWorkoutPosition(user, currentId, workoutEvent, setting)
    // Without a position no neighbour can be told, and `found` keeps `nobody` on both sides.
    if (position === undefined) return
    const read = async (offset: number): Promise<Neighbour> => {
      // At position 0 of 3 the newer one would be at offset -1 and is nobody, while the older one
      // is read at offset 1. At position 2 the older one would be at offset 3, past the end.
      if (offset < 0 || offset >= count) return nobody
      const search = Object.assign(setting.workoutSearchData(), { limit: 1, offset })
      const [record] = await this.getAllWorkoutInfoList(user, search)
      return record ? { workoutId: record.workoutId!, eventId: record.event! } : nobody
    }
    // Newest first means that a larger offset is older.
    found.older = await read(position + 1)
    found.newer = await read(position - 1)
  }

  /** Counted from 0; nothing when it can't be read. */
  getWorkoutPosition(
    userId: string,
    workoutId: number,
    workoutEvent: WorkoutEvent,
    searchSetting: SearchSetting,
  ): Promise<number | undefined> {
    const { getAllWorkoutPosition, getMultiSportsPosition, getWorkoutPosition } = this.datastore
    const search = searchSetting.workoutSearchData()
    // Among all sports it says whose id this is, and restricts nothing.
    if (searchSetting.event === UN_DEFINE) search.event = workoutEvent
    const read = choose(searchSetting, getAllWorkoutPosition, getMultiSportsPosition, getWorkoutPosition)
    // A failure becomes undefined, which callers must keep apart from 0, a real position.
    return ask(read, userId, workoutId, search).catch(() => undefined)
  }

  /** The list comes back to this workout; one that it no longer shows leaves it where it was. */
  async setWorkoutListPositionIndexWithWorkoutId(workoutId: number, event: WorkoutEvent): Promise<void> {
    const setting = this.getSearchSetting() ?? this.everything(UN_DEFINE)
    const position = await this.getWorkoutPosition(this.settings.getUserId(), workoutId, event, setting)
    // Three cases: a position that couldn't be read clears the remembered place; one above 0 is
    // taken, so 2 becomes place 3; and 0 is taken only if `isNewest` confirms it, since it may
    // also mean that the workout isn't in the list.
    if (position === undefined) this.state.initializeWorkoutListPostionIndex()
    else if (position || (await this.isNewest(workoutId, event))) this.state.setWorkoutListPositionIndex(position + 1)
  }

  /** The database finds at the first place whatever isn't there. */
  private async isNewest(workoutId: number, event: WorkoutEvent): Promise<boolean> {
    // A failed read counts as "not the newest", and the remembered place then stays. The event is
    // compared too, because an id alone doesn't tell a session from a workout.
    const [newest] = await this.getSum(1, 1).catch(() => [])
    return newest?.workoutId === workoutId && newest.event === event
  }

  async getIndexInformationList(event: WorkoutEvent): Promise<IndexInformation[]> {
    const { getWorkoutListDisplayConfig } = this.datastore
    // A failed read is treated like nothing stored: both give an empty list and lead to the
    // default columns.
    const stored = await ask(getWorkoutListDisplayConfig, this.settings.getUserId(), event).catch(() => [])
    const columns = stored.length ? IndexInformation.createIndexInformationList(stored, event) : undefined
    return columns ?? defaultIndexInformatinListOfEvent(event)
  }

  /** What can't be stored is forgotten. */
  async setIndexInformationList(event: WorkoutEvent, indexInformationList: readonly IndexInformation[]): Promise<void> {
    // Columns are stored per event, so the list of runs can differ from that of all sports.
    const columns = IndexInformation.createWorkoutIndexDisplayConditionList(indexInformationList, event)!
    const { setWorkoutListDisplayConfig } = this.datastore
    await ask(setWorkoutListDisplayConfig, this.settings.getUserId(), event, columns).catch((reason) =>
      console.warn('The columns stay as they were', reason),
    )
  }

  /** On the web, then on the phone. */
  async deleteHistory(deleteData: readonly CheckboxData[]): Promise<void> {
    // Without ids a request would mean every workout.
    if (!deleteData.length) return
    const ids = deleteData.map(({ id }) => id)
    const search = new BaseOfWorkoutSearchData()
    try {
      // The web comes first: if it refuses, nothing has been removed from the phone yet.
      await ask(this.webManager.deleteWorkouts, this.settings.getUserId(), ids, null, search)
      // One slice after another: 250 ids go as 100, 100 and 50. If the second fails, the first 100
      // are already gone from the phone and the last 50 aren't tried.
      for (const slice of inSlices(ids, MOST_IDS)) await this.deleteWorkoutsDb(slice, search)
    } catch (reason) {
      // They may be gone from the web all the same; then the next synchronisation tells the phone.
      this.dataSync.setNeedDataSync()
      // The caller still gets the failure, as an error that carries a dialog.
      rethrowAs((error) => this.classifyError(null, error), this.classifyError)(reason)
    }
  }

  async deleteWorkoutsDb(ids: readonly string[], searchData: BaseOfWorkoutSearchData): Promise<void> {
    await ask(this.datastore.deleteWorkouts, this.settings.getUserId(), ids, null, searchData)
    // Raised after each slice, so a synchronisation is due even when all of them succeed.
    this.dataSync.setNeedDataSync()
  }

  readonly classifyError = ErrorObject.of

  /**
   * A new setting on each call, apart from the one in the state, so the search that the user sees
   * isn't touched.
   */
  private everything(event: WorkoutEvent): SearchSetting {
    return new SearchSetting(this.settings.getUnitSystem(), event)
  }
}

/** Sessions have tables of their own, and "all" are both. */
function choose<Operation>(
  { event }: SearchSetting,
  all: Operation,
  sessions: Operation,
  workouts: Operation,
): Operation {
  // This must be asked first: for `UN_DEFINE` the last line would pick the operation for single
  // workouts and leave the sessions out.
  if (event === UN_DEFINE) return all
  return event === MULTI_SPORTS ? sessions : workouts
}
