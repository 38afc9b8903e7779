import { defineModule } from '@/base/registry'
import { SyncInfoUseCaseServiceImplement } from './SyncInfoUseCaseServiceImplement'
import { WatchUseCaseServiceImplement } from './WatchUseCaseServiceImplement'

export default defineModule('app.domain.usecase.my-watch', {
  services: {
    watchUseCaseService: WatchUseCaseServiceImplement,
    syncInfoUseCaseService: SyncInfoUseCaseServiceImplement,
  },
})
