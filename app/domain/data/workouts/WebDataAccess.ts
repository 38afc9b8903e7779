import type { Services } from '@/base/registry'
import { DataService } from '@/domain/data/DataService'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'

/** Records that are on the web as well as in the phone's database. */
export abstract class WebDataAccess extends DataService {
  constructor(
    settings: Services['ApplicationSettingCallService'],
    protected readonly webManager: WebManagerServiceImplement,
    datastore: DatastoreComponentServiceImplement,
  ) {
    super(settings, datastore)
  }
}
