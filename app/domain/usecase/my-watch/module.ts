/*
 * Binds the use cases of this folder to the names under which the registry hands them out, and
 * names the module of the device settings as one that it needs.
 */
import { defineModule } from '@/base/registry'
import deviceSetting from '@/domain/usecase/device-setting/module'
import { FirmwareInformationConnectUseCaseServiceImplement } from './FirmwareInformationConnectUseCaseServiceImplement'
import { FirmwareInformationUseCaseServiceImplement } from './FirmwareInformationUseCaseServiceImplement'
import { SyncInfoUseCaseServiceImplement } from './SyncInfoUseCaseServiceImplement'
import { WatchUseCaseServiceImplement } from './WatchUseCaseServiceImplement'

/**
 * The keys differ in how they begin, and capitals count: `watchUseCaseService` has to stay equal
 * to the key that its class adds to the registry's `Services`.
 */
export default defineModule('app.domain.usecase.my-watch', {
  needs: [deviceSetting],
  services: {
    watchUseCaseService: WatchUseCaseServiceImplement,
    syncInfoUseCaseService: SyncInfoUseCaseServiceImplement,
    FirmwareInformationConnectUseCaseService: FirmwareInformationConnectUseCaseServiceImplement,
    FirmwareInformationUseCaseService: FirmwareInformationUseCaseServiceImplement,
  },
})
