/*
 * Reads, sets and deletes the body fat of a day, by handing operations of the web and of the
 * database to editDayValue and exposing the three functions it returns. Turns are kept per
 * instance, so changes made through two instances wouldn't wait for one another.
 */
import type { BodyConditionFatData } from '@/domain/entity/body/BodyConditionFatData'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { editDayValue } from './editDayValue'

declare module '@/base/registry' {
  interface Services {
    editBodyFatUseCaseService: EditBodyFatUseCaseServiceImplement
  }
}

export class EditBodyFatUseCaseServiceImplement {
  static readonly inject = ['webManagerService', 'datastoreComponentService'] as const
  /**
   * The operations are passed as bare functions, so they must work without being called on web or
   * datastore.
   */
  private readonly fat = editDayValue<BodyConditionFatData>({
    send: this.web.setBodyFat,
    removeFromWeb: this.web.deleteBodyFat,
    missing: WebErrorCode.DELETE_BODY_FATS_FAT_NOT_FOUND,
    find: this.datastore.getBodyConditionFat,
    store: this.datastore.setBodyConditionFat,
    remove: this.datastore.deleteBodyConditionFat,
  })
  readonly getBodyFat = this.fat.get
  readonly setBodyFat = this.fat.set
  readonly deleteBodyFat = this.fat.remove

  constructor(
    private readonly web: WebManagerServiceImplement,
    private readonly datastore: DatastoreComponentServiceImplement,
  ) {}
}
