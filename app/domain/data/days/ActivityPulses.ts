/*
 * Carries each day that the phone has marked, or that the web reports as changed, through
 * fetching, keeping and rebuilding. syncAllWellnessActivityPulseInfo reads the marked days, lets
 * pulseDays turn them and the web's changes into an ordered list, and takes its entries one at a
 * time. The measurements of a date come from the web first; a unit then stores them with keepPulse
 * and, where the entry asks for it, rebuilds the record with rebuildDay. Both helpers reach the
 * database only through the days getter.
 */
import { DateTime, isoDay } from '@/base/dates'
import { RequestSize } from '@/base/requestSizes'
import { allPages } from '@/domain/data/allPages'
import { DataServiceConstants } from '@/domain/data/DataServiceConstants'
import { ExportingDataService } from '@/domain/data/ExportingDataService'
import type { PulseInformationData } from '@/domain/entity/wellness/PulseInformationData'
import type { WellnessActivityInformationData } from '@/domain/entity/wellness/WellnessActivityInformationData'
import type { ActivityDifferenceInformationData } from '@/gateway/web/ActivityDifferenceInformationData'
import { keepPulse, type PulseStore } from './keepPulse'
import { pulseDays, type PulseDay } from './pulseDays'
import { rebuildDay, type DayStore } from './rebuildDay'

export type WellnessDifference = ActivityDifferenceInformationData<WellnessActivityInformationData>

const { Parameters } = DataServiceConstants.DataStore

/** Brings the measurements behind the web's days to the phone, which computes its own days from them. */
export abstract class ActivityPulses extends ExportingDataService {
  /** The phone's database, with the failures of this service. */
  protected get days(): PulseStore & DayStore {
    return {
      // Arguments pass through unchanged. Lookups go through this.read and changes through
      // this.write, so keepPulse and rebuildDay needn't know how a failure is reported.
      getPulseInfoList: (...given) => this.read('getPulseInfoList', this.datastore.getPulseInfoList, ...given),
      getPulseInfoWithPrimaryColumns: (...given) =>
        this.read('getPulseInfoWithPrimaryColumns', this.datastore.getPulseInfoWithPrimaryColumns, ...given),
      registerPulseInfo: (...given) => this.write('registerPulseInfo', this.datastore.registerPulseInfo, ...given),
      updatePulseInfo: (...given) => this.write('updatePulseInfo', this.datastore.updatePulseInfo, ...given),
      getWellnessActivityInfo: (...given) =>
        this.read('getWellnessActivityInfo', this.datastore.getWellnessActivityInfo, ...given),
      setWellnessActivityInfo: (...given) =>
        this.write('setWellnessActivityInfo', this.datastore.setWellnessActivityInfo, ...given),
      deleteWellnessActivityInfo: (...given) =>
        this.write('deleteWellnessActivityInfo', this.datastore.deleteWellnessActivityInfo, ...given),
    }
  }

  /** Days stay marked until they are done, so that the next run goes on where this one breaks. */
  protected async syncAllWellnessActivityPulseInfo({ addedActivities }: WellnessDifference): Promise<void> {
    const { userId } = this
    // Without a date range or a limit, days left marked by a broken run are found again, however
    // old they are.
    const marked = await this.read(
      'getWellnessActivityInfoList',
      this.datastore.getWellnessActivityInfoList,
      userId,
      Parameters.WellnessUpdateStatus.AddorUpdate,
      Parameters.Date.NONE,
      Parameters.Date.NONE,
      Parameters.Limit.NONE,
      Parameters.Offset.START,
    )
    const datesOf = (days: readonly WellnessActivityInformationData[]) => days.map(({ date }) => date!)
    const today = isoDay(DateTime.local())
    // One failure ends the loop, and the older days wait for another run. With only 2024-05-08
    // marked, the 8th comes first and then the 7th.
    for (const day of pulseDays(datesOf(marked), datesOf(addedActivities), today)) {
      await this.syncWellnessActivityPulseInfo(userId, day)
    }
  }

  /** The web is asked before the unit begins, during which the phone's other page can't write. */
  private async syncWellnessActivityPulseInfo(userId: string, { date, isRebuilt }: PulseDay): Promise<void> {
    const pulses = await this.getPulseInfoListFromWeb(userId, date)
    await this.unit(async ({ days }) => {
      // One after the other, since keepPulse looks before it writes: a second measurement of the
      // same time has to find the first one stored.
      for (const pulse of pulses) await keepPulse(days, userId, pulse)
      // Has to follow the loop, because rebuildDay reads the measurements from the store and not
      // from this list. Without isRebuilt the day's record stays as it is.
      if (isRebuilt) await rebuildDay(days, userId, date)
    })
  }

  private getPulseInfoListFromWeb(userId: string, date: string): Promise<PulseInformationData[]> {
    return allPages({ from: date, to: date, limit: RequestSize.PULSES }, (condition) =>
      this.web('getPulseInfoListFromWeb', this.webManager.getPulses, userId, condition),
    )
  }
}
