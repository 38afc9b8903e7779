/*
 * Reads, sets and deletes the weight of a day: a change goes to the web first, and what the web
 * answers is stored on the phone. editDayValue does the work and lets reads and changes of the
 * same day wait for one another.
 */
import type { BodyConditionWeightData } from '@/domain/entity/body/BodyConditionWeightData'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { editDayValue } from './editDayValue'

declare module '@/base/registry' {
  interface Services {
    editWeightUseCaseService: EditWeightUseCaseServiceImplement
  }
}

export class EditWeightUseCaseServiceImplement {
  static readonly inject = ['webManagerService', 'datastoreComponentService'] as const
  /**
   * The missing code is the one failure of removeFromWeb that doesn't stop a deletion: the weight
   * is then gone from the web already, and remove still clears it here.
   */
  private readonly weight = editDayValue<BodyConditionWeightData>({
    send: this.web.setBodyWeight,
    removeFromWeb: this.web.deleteBodyWight,
    missing: WebErrorCode.DELETE_BODY_WEIGHTS_WEIGHT_NOT_FOUND,
    find: this.datastore.getBodyConditionWeight,
    store: this.datastore.setBodyConditionWeight,
    remove: this.datastore.deleteBodyConditionWeight,
  })
  readonly getBodyWeight = this.weight.get
  readonly setBodyWeight = this.weight.set
  readonly deleteBodyWeight = this.weight.remove

  constructor(
    private readonly web: WebManagerServiceImplement,
    private readonly datastore: DatastoreComponentServiceImplement,
  ) {}
}
