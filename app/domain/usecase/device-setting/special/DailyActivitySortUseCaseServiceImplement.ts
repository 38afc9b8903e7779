import type { DataClassDtoServiceImplement } from '@/domain/usecase/device-setting/session/DataClassDtoServiceImplement'
import { dailyActivityScreens } from './dailyActivityScreens'
import type { DailyActivitySortFormatServiceImplement } from './DailyActivitySortFormatServiceImplement'
import { readOrder, shownOf, toSort, writeOrder, type SortItem } from './storedOrder'

declare module '@/base/registry' {
  interface Services {
    DailyActivitySortUseCaseService: DailyActivitySortUseCaseServiceImplement
  }
}

export interface ActivityDisplayItem {
  readonly name: string
  readonly value: number
  readonly imagePath: string
}

const nameOf = (value: number) => dailyActivityScreens[value]?.name ?? ''

/** The screens on which the watch shows the day. */
export class DailyActivitySortUseCaseServiceImplement {
  static readonly inject = ['DataClassDtoService', 'DailyActivitySortFormatService'] as const

  constructor(
    private readonly model: DataClassDtoServiceImplement,
    private readonly format: DailyActivitySortFormatServiceImplement,
  ) {}

  getDisplayList(): ActivityDisplayItem[] {
    return this.readOrder().map((value) => ({
      name: nameOf(value),
      value,
      imagePath: dailyActivityScreens[value]?.imagePath ?? '',
    }))
  }

  getSortList(): SortItem[] {
    return toSort(this.readOrder(), this.format.getSelectList(), nameOf)
  }

  setSortList(items: readonly SortItem[]): void {
    writeOrder(this.model, this.format.getScreeenLineKeyList(), shownOf(items))
  }

  private readOrder(): number[] {
    return readOrder(this.model, this.format.getScreeenLineKeyList())
  }
}
