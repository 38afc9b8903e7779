import { DateTime, formatDate } from '@/base/dates'
import { BodyConditionWeightData } from '@/domain/entity/body/BodyConditionWeightData'
import { WEBAPI_WEIGHT_DATE_FORMAT } from '@/domain/usecase/settings/SettingBodyWeightUseCaseService'

/** A weight in kilograms that the user has just told. */
export const weightOfToday = (bodyWeight: number): BodyConditionWeightData =>
  Object.assign(new BodyConditionWeightData(), {
    id: null,
    date: formatDate(DateTime.local(), WEBAPI_WEIGHT_DATE_FORMAT),
    bodyWeight,
    etag: null,
  })
