import { defineModule } from '@/base/registry'
import pairing from '@/domain/usecase/initial-setting/pairing/module'
import { UploadConnectUseCaseServiceImplement } from './UploadConnectUseCaseServiceImplement'
import { WatchActivityDownloadUseCaseServiceImplement } from './WatchActivityDownloadUseCaseServiceImplement'
import { WatchActivityUploadUseCaseServiceImplement } from './WatchActivityUploadUseCaseServiceImplement'
import { WatchWellnessUploadUseCaseServiceImplement } from './WatchWellnessUploadUseCaseServiceImplement'
import { WatchWorkoutListDownloadUseCaseServiceImplement } from './WatchWorkoutListDownloadUseCaseServiceImplement'
import { WatchWorkoutListUploadUseCaseServiceImplement } from './WatchWorkoutListUploadUseCaseServiceImplement'

export default defineModule('app.domain.usecase.upload', {
  // Whoever has paired the watch elsewhere meanwhile sets it up anew before the upload.
  needs: [pairing],
  services: {
    UploadConnectUseCaseService: UploadConnectUseCaseServiceImplement,
    WatchWorkoutListDownloadUseCaseService: WatchWorkoutListDownloadUseCaseServiceImplement,
    WatchWorkoutListUploadUseCaseService: WatchWorkoutListUploadUseCaseServiceImplement,
    WatchActivityDownloadUseCaseService: WatchActivityDownloadUseCaseServiceImplement,
    WatchActivityUploadUseCaseService: WatchActivityUploadUseCaseServiceImplement,
    WatchWellnessUploadUseCaseService: WatchWellnessUploadUseCaseServiceImplement,
  },
})
