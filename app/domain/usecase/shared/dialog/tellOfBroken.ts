/*
 * Looks up whether broken workout data is noted for the user, shows the error dialog and removes
 * the note once that is closed.
 */
import type { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { ErrorDialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import { promised } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import type { ModalDialogServiceImplement } from './ModalDialogServiceImplement'

/** Says once that some of what a watch has recorded was given up, by whichever page. */
export async function tellOfBroken(
  dialogs: Pick<ModalDialogServiceImplement, 'errorDialogOpen'>,
  datastore: DatastoreComponentServiceImplement,
  userId: string,
  screen: DisplayCode,
  isThere = () => true,
): Promise<void> {
  const database = promised(datastore)
  // `isThere` is asked after the count has arrived, as the user may have left meanwhile. The note
  // then stays for another page.
  if (!(await database.getWorkoutDataBrokenErrorInfoCount(userId)) || !isThere()) return
  const { EDLG_WORKOUT_UPLOAD_DATA_BROKEN } = ErrorDialogPattern
  await new Promise<void>((resolve) => dialogs.errorDialogOpen(EDLG_WORKOUT_UPLOAD_DATA_BROKEN, resolve, null, screen))
  // Deleted after reading, so an interrupted dialog is shown again. A failed deletion is ignored
  // and has the same effect.
  await database.deleteWorkoutDataBrokenErrorInfo(userId).catch(() => {})
}
