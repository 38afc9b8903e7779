import { delay } from '@/base/timers'
import type { DatastoreComponentServiceError } from '@/domain/entity/error/DatastoreComponentServiceError'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'

declare module '@/base/registry' {
  interface Services {
    launchUseCaseService: LaunchUseCaseServiceImplements
  }
}

/** Brings up what every later screen needs. */
export class LaunchUseCaseServiceImplements {
  static readonly inject = ['datastoreComponentService', 'modalDialogService'] as const

  constructor(
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly dialogs: ModalDialogServiceImplement,
  ) {}

  async start(): Promise<void> {
    await delay(1000)
    try {
      await this.initDatastoreComponent()
    } catch (error) {
      const { errorCode } = error as DatastoreComponentServiceError
      this.dialogs.errorDialogOpen(['EMSG_APP_INIT', 'GMSG_M_REBOOT_OR_REINSTALL'], () => {}, errorCode, 0)
    }
  }

  private initDatastoreComponent(): Promise<unknown> {
    return new Promise((resolve, reject) => this.datastore.initialize(resolve, reject))
  }
}
