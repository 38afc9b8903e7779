/*
 * Loads the steps a user took on each day of a span and gives every count a shade of one green,
 * whose opacity grows by tenths.
 */
import { isoDay, type DateTime } from '@/base/dates'
import { ColoringLogic, type DateValues } from '@/domain/usecase/shared/calendar/ColoringLogic'
import { ask } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'

/** The more steps a day has, the stronger is its colour. */
export class DailyActivityColoringLogic extends ColoringLogic<number> {
  constructor(
    durationMonth: number,
    private readonly datastore: Pick<DatastoreComponentServiceImplement, 'getStepsList'>,
    private readonly userId: string,
  ) {
    super(durationMonth)
  }

  getDateValueDict(from: DateTime, to: DateTime): Promise<DateValues<number>> {
    return ask(this.datastore.getStepsList, this.userId, isoDay(from), isoDay(to))
  }

  getEventDateColor(steps: number | null): string {
    if (steps === null) return 'transparent'
    // Each thousand begun adds 0.1: 3200 steps make ceil(3.2) = 4 and so 0.4, none at all make 0,
    // and from 4001 on it stays 0.5.
    return `rgba(155, 204, 48, ${Math.min(Math.ceil(steps / 1000), 5) / 10})`
  }
}
