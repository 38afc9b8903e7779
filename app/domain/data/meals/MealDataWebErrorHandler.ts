import { reasonsOf } from '@/domain/data/reasonsOf'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'

/** The reasons that only the web's meals know. */
export const MealDataWebErrorHandler = {
  convertDashboardException: reasonsOf(
    [WebErrorCode.GET_MEALS_VALIDATION_ERROR],
    [WebErrorCode.GET_MEALS_USER_NOT_FOUND],
  ),
}
