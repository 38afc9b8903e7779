import { defineModule } from '@/base/registry'
import { FirmwareInformationConnectUseCaseServiceImplement } from './FirmwareInformationConnectUseCaseServiceImplement'
import { FirmwareInformationUseCaseServiceImplement } from './FirmwareInformationUseCaseServiceImplement'
import { SyncInfoUseCaseServiceImplement } from './SyncInfoUseCaseServiceImplement'
import { WatchUseCaseServiceImplement } from './WatchUseCaseServiceImplement'

export default defineModule('app.domain.usecase.my-watch', {
  services: {
    watchUseCaseService: WatchUseCaseServiceImplement,
    syncInfoUseCaseService: SyncInfoUseCaseServiceImplement,
    FirmwareInformationConnectUseCaseService: FirmwareInformationConnectUseCaseServiceImplement,
    FirmwareInformationUseCaseService: FirmwareInformationUseCaseServiceImplement,
  },
})
