/*
 * Gathers the defaults for requests to the database and the web; -1 means any event or no limit.
 */
import { RequestSize } from '@/base/requestSizes'
import { DateMaxMinValue } from '@/domain/entity/constant/settings'

export const DashboardDAOConstants = {
  DATASTORE_DATE_FORMAT: 'YYYY-MM-DD',
  DATASTORE_DEFAULT: { EVENT_ANY: -1, LIMIT_NONE: -1 },
  WEB_ACCESS_DEFAULT: {
    DATE: DateMaxMinValue.MIN_DATE,
    NUMBER_LIMIT: RequestSize.WORKOUTS,
    GPS_INFO_LEVEL: 200,
    GRAPH_INFO_LEVEL: 300,
  },
} as const
