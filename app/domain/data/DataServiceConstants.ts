import { DateMaxMinValue } from '@/domain/entity/constant/settings'
import { WellnessActivityUpdateStatus } from '@/domain/entity/wellness/WellnessActivityUpdateStatus'

const FIRST_DAY = DateMaxMinValue.MIN_DATE

export const DataServiceConstants = {
  DataStore: {
    DateFormat: 'YYYY-MM-DD',
    Parameters: {
      Date: { DEFAULT: FIRST_DAY, NONE: null },
      Limit: { NONE: -1 },
      Offset: { START: 0 },
      /** Days that changed on this phone. */
      WellnessUpdateStatus: {
        AddorUpdate: [WellnessActivityUpdateStatus.ADD, WellnessActivityUpdateStatus.UPDATE],
      },
    },
  },
  WebAccess: { Parameters: { Date: { DEFAULT: FIRST_DAY } } },
  /** The day of the last synchronisation of goals is kept as a goal of a sport that doesn't exist. */
  GoalSyncRecord: {
    IndexDate: FIRST_DAY,
    RecordDateFormat: 'YYYYMMDD',
    Activity: { Event: 0x1001 },
    Workout: { Event: 0x1002 },
  },
} as const
