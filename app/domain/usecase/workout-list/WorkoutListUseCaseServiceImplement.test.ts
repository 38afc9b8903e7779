/*
 * Checks the workout list against the datastore and web manager that `withWebManager` sets up,
 * with stubs for the settings and the synchronisation. Before each test a new state is opened for
 * all sports and handed to a new list, so a test can change the search through the state and watch
 * what the list finds. Records go in through `add` and `addSession`, and come back through `read`.
 * The deletion tests put spies on the two `deleteWorkouts`, and the last two tests use the
 * remembered selection and the state alone.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { parseDate } from '@/base/dates'
import { rootScope } from '@/base/Scope'
import { TimeStyle, UnitSystem } from '@/domain/entity/constant/settings'
import { DatastoreComponentServiceError, DatastoreError } from '@/domain/entity/error/DatastoreComponentServiceError'
import { ErrorDialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import { MultiSportsInformationData } from '@/domain/entity/workout/MultiSportsInformationData'
import { UpdateStatus, WorkoutDisplayIndex, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { CheckboxState } from '@/domain/usecase/shared/workout/CheckboxState'
import { BaseOfWorkoutSearchData } from '@/gateway/web/BaseOfWorkoutSearchData'
import { withWebManager } from '@sandbox/cloud/withWebManager'
import { WorkoutListDeleteDataServiceImplement } from './WorkoutListDeleteDataServiceImplement'
import { WorkoutListStateServiceImplement } from './WorkoutListStateServiceImplement'
import { WorkoutListUseCaseServiceImplement } from './WorkoutListUseCaseServiceImplement'

const { web, main, datastore, its } = withWebManager()
const { UN_DEFINE, RUN, BIKE, POOL_SWIM, MULTI_SPORTS } = WorkoutEvent
let list: WorkoutListUseCaseServiceImplement
let state: WorkoutListStateServiceImplement
/**
 * Stands for the flag of the synchronisation. The stub below sets it, and it is lowered before
 * each test.
 */
let needsSync = false
beforeEach(() => {
  const settings = {
    getUserId: () => web.user,
    getUnitSystem: () => UnitSystem.METRIC,
    getTimeStyle: () => TimeStyle.FULL_TENSE,
  }
  needsSync = false
  const dataSync = { setNeedDataSync: () => void (needsSync = true) }
  state = new WorkoutListStateServiceImplement(settings)
  list = new WorkoutListUseCaseServiceImplement(datastore, web.manager, dataSync, settings, state)
  // Without this the state has no search setting, and the last test couldn't reach into it to
  // change the event.
  state.transite(UN_DEFINE)
})

/** The phone knows by this which page is asking. */
const asMain = <Result>(act: () => Result): Result => its.page.run(act)
/**
 * The start time serves as id too, so an expectation can name a workout by its time. `members` is
 * assigned last and so overrides the defaults, even the id.
 */
const add = (at: string, members: Partial<WorkoutInformationData> = {}) =>
  main(
    datastore.registerWorkoutInfo,
    web.user,
    Object.assign(new WorkoutInformationData(), { event: RUN, startDateTime: parseDate(at), id: at }, members),
  )
const addSession = (at: string) =>
  main(
    datastore.registerMultiSportsInfo,
    web.user,
    Object.assign(new MultiSportsInformationData(), { startDateTime: parseDate(at), id: at }),
  )
const read = (index: number, count: number) => asMain(() => list.getSum(index, count))

// The order follows the instant, the month follows the local date of each workout. 23:00 on 02-29
// at -08:00 is 07:00 UTC on 03-01, which is later than 06:00 on 03-01 at +09:00, or 21:00 UTC on
// 02-29. So February stands above March, and each of the four rows begins a month.
test('a month begins where it begins for the eye, also across pages and time zones', async () => {
  await add('2024-01-31T23:00:00+09:00')
  await add('2024-03-01T06:00:00+09:00')
  await add('2024-02-29T23:00:00-08:00', { event: POOL_SWIM, distance: 0, swimDistance: 800 })
  await addSession('2024-02-10T06:00:00+09:00')
  const all = await read(1, -1)
  expect(all.map(({ date, isHeader }) => [date!.toFormat('LL-dd'), isHeader])).toEqual([
    ['02-29', true],
    ['03-01', true],
    ['02-10', true],
    ['01-31', true],
  ])
  // The swim has distance 0 and shows its `swimDistance` instead; its time is that of its own
  // zone.
  expect([all[0].distance, all[0].timeString, all[2].event]).toEqual([800, '23:00', MULTI_SPORTS])

  await add('2024-03-02T06:00:00+09:00')
  // Place 2 is read together with place 1, the workout of 03-02, and differs from it in month. The
  // index is 1 because it counts from 0 within the rows read, the extra one included.
  const [first] = await read(2, 1)
  expect([first.id, first.isHeader, first.index]).toEqual(['2024-02-29T23:00:00-08:00', true, 1])
  await add('2024-02-28T06:00:00+09:00')
  // Place 4 is now 02-28. It follows 03-01 at place 3, which isn't returned, and so begins a
  // month; 02-10 after it doesn't.
  expect((await read(4, 2)).map(({ isHeader }) => isHeader)).toEqual([true, false])
})

test('the workouts beside one are those of the list, and the list comes back to it', async () => {
  for (const day of ['01', '02', '03']) await add(`2024-03-${day}T06:00:00+09:00`, day === '02' ? { event: BIKE } : {})
  const [newest, bike, oldest] = await read(1, 3)
  const beside = (id: number, event: WorkoutEvent) => asMain(() => list.getNeibouringWorkoutIds(id, event))
  const nobody = { workoutId: null, eventId: null }
  expect(await beside(bike.workoutId, BIKE)).toEqual({
    newer: { workoutId: newest.workoutId, eventId: RUN },
    older: { workoutId: oldest.workoutId, eventId: RUN },
  })
  // Nothing is older than the last row, so both members are null.
  expect((await beside(oldest.workoutId, RUN)).older).toEqual(nobody)
  await asMain(() => list.setWorkoutListPositionIndexWithWorkoutId(oldest.workoutId, RUN))
  expect(state.getWorkoutListPositionIndex()).toBe(3)

  // From here the list holds two runs, and the ride between them is skipped as a neighbour. The
  // place of the oldest run moves from 3 to 2.
  state.transite(RUN)
  expect(await beside(newest.workoutId, RUN)).toEqual({
    newer: nobody,
    older: { workoutId: oldest.workoutId, eventId: RUN },
  })
  await asMain(() => list.setWorkoutListPositionIndexWithWorkoutId(oldest.workoutId, RUN))
  expect(state.getWorkoutListPositionIndex()).toBe(2)
  // The ride isn't in a list of runs. The place must stay 2 and not jump to 1, whereas the newest
  // run below really is at place 1.
  await asMain(() => list.setWorkoutListPositionIndexWithWorkoutId(bike.workoutId, BIKE))
  expect(state.getWorkoutListPositionIndex()).toBe(2)
  await asMain(() => list.setWorkoutListPositionIndexWithWorkoutId(newest.workoutId, RUN))
  expect(state.getWorkoutListPositionIndex()).toBe(1)
  expect(await asMain(() => list.getAllWorkoutCount())).toBe(2)
})

// Reversed columns stored for runs must come back in that order, while the list of all sports
// still begins with its default column.
test('each list keeps its own columns', async () => {
  const columns = await asMain(() => list.getIndexInformationList(RUN))
  columns.reverse()
  await asMain(() => list.setIndexInformationList(RUN, columns))
  expect(await asMain(() => list.getIndexInformationList(RUN))).toEqual(columns)
  const [first] = await asMain(() => list.getIndexInformationList(UN_DEFINE))
  expect(first.indexId).toBe(WorkoutDisplayIndex.MAP)
})

const chosen = (count: number) =>
  Array.from({ length: count }, (_, at) => ({ id: `${at}`, workoutId: at, isChecked: true, event: RUN }))

// 250 ids go to the web in one request, and to the phone as 100, 100 and 50. The second part fails
// here, so the third is never asked for, and the error arrives as the dialog for its code.
test('what is deleted goes from the web first, and from the phone in parts', async () => {
  const fromWeb: unknown[] = []
  const fromPhone: number[] = []
  vi.spyOn(web.manager, 'deleteWorkouts').mockImplementation((_, ids, exclude, search, success) => {
    fromWeb.push([ids?.length, exclude, search])
    success(1)
  })
  vi.spyOn(datastore, 'deleteWorkouts').mockImplementation((_user, ids, _none, _all, success, failure) => {
    fromPhone.push(ids!.length)
    if (fromPhone.length === 2)
      failure!(Object.assign(new DatastoreComponentServiceError(), { errorCode: DatastoreError.DB_DISC_FULL_ERROR }))
    else success!(1)
  })
  await expect(list.deleteHistory(chosen(250))).rejects.toMatchObject({
    dialog: ErrorDialogPattern.EDLG_DB_READ_DISC_FULL,
  })
  expect([fromWeb, fromPhone, needsSync]).toEqual([[[250, null, new BaseOfWorkoutSearchData()]], [100, 100], true])
})

// The only workout has a null id. It counts as checked, yet the list made for deletion is empty,
// and then the web mustn't be asked at all.
test('nothing chosen deletes nothing', async () => {
  const ask = vi.spyOn(web.manager, 'deleteWorkouts')
  state.transite(RUN)
  await add('2024-03-01T06:00:00+09:00', { id: null, updateStatus: UpdateStatus.NOT_UPLOAD })
  const selection = new CheckboxState(true)
  selection.checkAll()
  const { list: selected } = selection.createList(await asMain(() => list.getAllWorkoutList()))
  expect([selection.checkCount(1), selected]).toEqual([1, []])
  await list.deleteHistory(selected)
  expect(ask).not.toHaveBeenCalled()
})

test('another search begins another selection, but only while something is being deleted', () => {
  const remembered = new WorkoutListDeleteDataServiceImplement()
  const former = (remembered.deleteDatas = new CheckboxState(true))
  rootScope.emit('DID_SEARCH_SEARCH_CONDITION_EDIT_CONTROLLER_EVENT')
  // Outside delete mode the event leaves the very same object in place, hence `toBe`.
  expect(remembered.deleteDatas).toBe(former)
  remembered.isDeleteMode = true
  former.checkAll()
  rootScope.emit('DID_SEARCH_SEARCH_CONDITION_EDIT_CONTROLLER_EVENT')
  expect(remembered.deleteDatas.isCheckedAllbox()).toBe(false)
})

test('the list knows whether it shows less than it was opened for', () => {
  expect(state.isSearchConditionSpecified()).toBe(false)
  // The list was opened for all sports, so a search for runs alone already counts as specified.
  state.getSearchSetting()!.event = RUN
  expect(state.isSearchConditionSpecified()).toBe(true)
  state.setWorkoutListPositionIndex(7)
  state.transite(RUN)
  // Opening it for runs makes that search the plain one again and keeps place 7; only `clear`
  // forgets the place.
  expect([state.isSearchConditionSpecified(), state.getWorkoutListPositionIndex()]).toEqual([false, 7])
  state.clear()
  expect([state.isSearchConditionSpecified(), state.getWorkoutListPositionIndex()]).toEqual([false, null])
})
