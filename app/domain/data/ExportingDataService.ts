import type { Services } from '@/base/registry'
import type { HealthPlatformUseCaseImplement } from '@/domain/data/health/HealthPlatformUseCaseImplement'
import type { Verdicts } from '@/domain/data/watch/Verdicts'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { DataService } from './DataService'

/** For what the web's changes also bring to the phone's health store. */
export abstract class ExportingDataService extends DataService {
  static readonly inject = [
    'ApplicationSettingCallService',
    'webManagerService',
    'datastoreComponentService',
    'healthPlatformUseCase',
    'verdicts',
  ] as const

  constructor(
    settings: Pick<Services['ApplicationSettingCallService'], 'getUserId'>,
    protected readonly webManager: WebManagerServiceImplement,
    datastore: DatastoreComponentServiceImplement,
    protected readonly health: HealthPlatformUseCaseImplement,
    protected readonly verdicts: Verdicts,
  ) {
    super(settings, datastore)
  }

  /** One after another, as long as the user wants that. What the store doesn't take is left out. */
  protected async exportEach<Item>(
    step: string,
    items: readonly Item[],
    write: (item: Item) => Promise<unknown>,
  ): Promise<void> {
    if (!(await this.linked(step, this.health.isCooperationEnabled()))) return
    for (const item of items) await this.linked(step, write(item))
  }
}
