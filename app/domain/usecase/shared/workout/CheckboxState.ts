import type { WorkoutEvent, WorkoutType } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'

export enum AllboxState {
  CHECKED = 0,
  UNCHECKED = 1,
  INDETERMINATE = 2,
}

/** One workout of a selection. */
export interface CheckboxData {
  /** On the web. */
  readonly id: string
  /** On the phone; of a session, its own. */
  readonly workoutId: number
  /** False for what is left out of all. */
  readonly isChecked: boolean
  readonly event: WorkoutEvent
}

/** What of a workout on the list a selection asks for. */
interface Entry extends Pick<CheckboxData, 'workoutId' | 'event'> {
  readonly id: string | null
  readonly type: WorkoutType | null | undefined
}

type Missing = null | undefined
type Boxes = Map<string, CheckboxData>

/**
 * A selection among workouts that are never all held. Once all are ticked it only knows those that aren't; which ones
 * "all" are depends on the search, so who replaces that starts a new selection.
 */
export class CheckboxState {
  readonly AllboxState = AllboxState
  readonly includes: Boxes = new Map()
  readonly excludes: Boxes = new Map()
  isAllboxChecked = false

  constructor(readonly useAllbox: boolean) {}

  isUseAllbox(): boolean {
    return this.useAllbox
  }

  isCheckedAllbox(): boolean {
    return this.useAllbox && this.isAllboxChecked
  }

  isChecked(id: string | Missing): boolean {
    if (!id) return false
    return this.isCheckedAllbox() ? !this.excludes.has(id) : this.includes.has(id)
  }

  /** What isn't on the web yet can't be chosen. */
  check(id: string | Missing, workoutId: number | Missing, event: WorkoutEvent | Missing): void {
    this.put(true, id, workoutId, event)
  }

  unCheck(id: string | Missing, workoutId: number | Missing, event: WorkoutEvent | Missing): void {
    this.put(false, id, workoutId, event)
  }

  private put(
    isChecked: boolean,
    id: string | Missing,
    workoutId: number | Missing,
    event: WorkoutEvent | Missing,
  ): void {
    if (!id || typeof workoutId !== 'number' || typeof event !== 'number') return
    const isAll = this.isCheckedAllbox()
    const boxes = isAll ? this.excludes : this.includes
    if (isChecked === isAll) boxes.delete(id)
    else boxes.set(id, { id, workoutId, isChecked, event })
  }

  checkAll(): void {
    this.startAnew(true)
  }

  unCheckAll(): void {
    this.startAnew(false)
  }

  private startAnew(isAllboxChecked: boolean): void {
    if (!this.useAllbox) return
    this.isAllboxChecked = isAllboxChecked
    this.includes.clear()
    this.excludes.clear()
  }

  /** `dataLength` is how many workouts the search finds. */
  checkCount(dataLength: number): number {
    return this.isCheckedAllbox() ? dataLength - this.excludes.size : this.includes.size
  }

  isCheckZero(dataLength: number): boolean {
    return this.checkCount(dataLength) === 0
  }

  checkboxDataList(): CheckboxData[] {
    return this.useAllbox ? [] : [...this.includes.values()]
  }

  includeIds(): string[] {
    return this.useAllbox ? [...this.includes.keys()] : []
  }

  excluedIds(): string[] {
    return this.useAllbox ? [...this.excludes.keys()] : []
  }

  /** The chosen ones of all that the search finds. */
  createList(newWorkoutList: readonly Entry[]): { list: CheckboxData[]; containRace: boolean } {
    const chosen = this.useAllbox ? newWorkoutList.filter(({ id }) => this.isChecked(id)) : []
    return {
      list: chosen.map(({ id, workoutId, event }) => ({ id: id!, workoutId, isChecked: true, event })),
      containRace: chosen.some(({ type }) => WorkoutInformationData.isRace(type)),
    }
  }

  /** A tap on the box of all takes the choice away. */
  isAllCheckboxChecked(dataLength: number): boolean {
    if (this.isCheckedAllbox() && !this.excludes.size) return true
    return this.includeIds().length === dataLength
  }

  allboxState(dataLength: number): AllboxState {
    if (!this.useAllbox) return AllboxState.UNCHECKED
    const count = this.checkCount(dataLength)
    if (this.isCheckedAllbox() && !this.excludes.size) return AllboxState.CHECKED
    if (count <= 0) return AllboxState.UNCHECKED
    return count < dataLength ? AllboxState.INDETERMINATE : AllboxState.CHECKED
  }
}
