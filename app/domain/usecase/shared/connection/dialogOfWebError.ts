import { dialogsWith, TOO_MANY_WORKOUTS } from '@/domain/entity/error/dialogOf'
import { ErrorDialogPattern as Dialog } from '@/domain/entity/error/ErrorDialogPattern'
import { WebErrorCode as Web } from '@/domain/entity/error/WebErrorCode'

/** What to say when the web has nothing for the watch, or doesn't take what comes from it. */
export const dialogOfWebError = dialogsWith(
  [Dialog.EDLG_AGPS_READ, Web.GET_AGPS_NOT_FOUND],
  [Dialog.EDLG_WEB_SESSION, Web.POST_ACTIVITY_SESSION_ERROR, Web.POST_WORKOUT_SESSION_ERROR],
  [Dialog.EDLG_EXCEED_LIMIT, TOO_MANY_WORKOUTS, Web.POST_ACTIVITY_DATA_LIMMIT_OVER, Web.POST_WORKOUT_DATA_LIMIT_OVER],
)
