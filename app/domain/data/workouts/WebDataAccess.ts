import type { Services } from '@/base/registry'
import { DataService } from '@/domain/data/DataService'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import type { Operation } from '@/gateway/datastore/operation'

interface WebRecord {
  readonly id?: string | null
}

/** Records that are on the web as well as in the phone's database. */
export abstract class WebDataAccess extends DataService {
  constructor(
    settings: Services['ApplicationSettingCallService'],
    protected readonly webManager: WebManagerServiceImplement,
    datastore: DatastoreComponentServiceImplement,
  ) {
    super(settings, datastore)
  }

  /** Those that stay are never gone: somebody may be looking at them. */
  protected async deleteEach(
    step: string,
    remove: Operation<[id: string]>,
    records: readonly WebRecord[],
    but: readonly WebRecord[],
  ): Promise<void> {
    const staying = new Set(but.map(({ id }) => id))
    const gone = records.filter(({ id }) => !staying.has(id))
    await Promise.all(gone.map(({ id }) => this.write(step, remove, id!)))
  }
}
