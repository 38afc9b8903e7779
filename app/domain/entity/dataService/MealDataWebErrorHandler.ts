import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import { reasonsOf } from './reasonsOf'

/** The reasons that only the web's meals know. */
export const MealDataWebErrorHandler = {
  convertDashboardException: reasonsOf(
    [WebErrorCode.GET_MEALS_VALIDATION_ERROR],
    [WebErrorCode.GET_MEALS_USER_NOT_FOUND],
  ),
}
