import type { DailyActivitySortIndex } from './dailyActivityScreens'
import { OrderPlaces } from './storedOrder'

declare module '@/base/registry' {
  interface Services {
    DailyActivitySortFormatService: DailyActivitySortFormatServiceImplement
  }
}

/** Which screens of the day the connected watch offers. */
export class DailyActivitySortFormatServiceImplement extends OrderPlaces {
  private offered: readonly DailyActivitySortIndex[] = []

  setSelectList(offered: readonly DailyActivitySortIndex[]): this {
    this.offered = offered
    return this
  }

  getSelectList(): readonly DailyActivitySortIndex[] {
    return this.offered
  }
}
