/*
 * Turns sport numbers into rows for a screen and writes a sorted list back. The sports on offer,
 * the places and the flags come from the format service, and the stored numbers from the settings
 * model. No list is kept here, so a read after `setSortList` takes the numbers from the model
 * again.
 */
import { watchSports } from '@/domain/entity/deviceSetting/watchSports'
import type { DataClassDtoServiceImplement } from '@/domain/usecase/device-setting/session/DataClassDtoServiceImplement'
import { readOrder, shownOf, toSort, writeOrder, type SortItem } from './storedOrder'
import type { WorkoutPreviewScreenFormatServiceImplement } from './WorkoutPreviewScreenFormatServiceImplement'

declare module '@/base/registry' {
  interface Services {
    WorkoutPreviewScreenUseCaseService: WorkoutPreviewScreenUseCaseServiceImplement
  }
}

/** A sport as the watch shows it. */
export interface DisplayItem {
  readonly value: number
  readonly name: string
  readonly imagePath: string
  readonly isQuickStart: boolean
}

/**
 * Gives undefined for a number that isn't in the table. The row then stays, with an empty name and
 * picture.
 */
const sportOf = (value: number) => watchSports.find((sport) => sport.value === value)
const nameOf = (value: number) => sportOf(value)?.title ?? ''

/** The sports in the watch's list of workouts. */
export class WorkoutPreviewScreenUseCaseServiceImplement {
  static readonly inject = ['DataClassDtoService', 'WorkoutPreviewScreenFormatService'] as const

  constructor(
    private readonly model: DataClassDtoServiceImplement,
    private readonly format: WorkoutPreviewScreenFormatServiceImplement,
  ) {}

  /** Some watches have their own order, whatever stands there. */
  canSort(): boolean {
    return this.format.isEnableSort()
  }

  getActivityList(): DisplayItem[] {
    // Without sorting, the offered order counts and the stored numbers aren't read.
    const sports = this.canSort() ? this.readOrder() : this.format.getActivityList()
    return sports.map((value, place) => ({
      value,
      name: nameOf(value),
      imagePath: sportOf(value)?.picture ?? '',
      isQuickStart: place === 0 && this.format.isQuickStart(),
    }))
  }

  getSortList(): SortItem[] {
    return toSort(this.readOrder(), this.format.getActivityList(), nameOf)
  }

  /** A watch without any sport would be of no use. */
  setSortList(items: readonly SortItem[]): void {
    const shown = shownOf(items)
    // With all rows hidden nothing is written, and the former order stays. Otherwise two shown
    // sports 4 and 7 are stored as 4, 7, 255, as far as there are places.
    if (shown.length) writeOrder(this.model, this.format.getScreeenLineKeyList(), shown)
  }

  private readOrder(): number[] {
    return readOrder(this.model, this.format.getScreeenLineKeyList())
  }
}
