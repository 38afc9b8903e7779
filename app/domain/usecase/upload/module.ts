import { defineModule } from '@/base/registry'
import { UploadConnectUseCaseServiceImplement } from './UploadConnectUseCaseServiceImplement'
import { WatchActivityDownloadUseCaseServiceImplement } from './WatchActivityDownloadUseCaseServiceImplement'
import { WatchActivityUploadUseCaseServiceImplement } from './WatchActivityUploadUseCaseServiceImplement'
import { WatchWellnessUploadUseCaseServiceImplement } from './WatchWellnessUploadUseCaseServiceImplement'
import { WatchWorkoutListDownloadUseCaseServiceImplement } from './WatchWorkoutListDownloadUseCaseServiceImplement'
import { WatchWorkoutListUploadUseCaseServiceImplement } from './WatchWorkoutListUploadUseCaseServiceImplement'

export default defineModule('app.domain.usecase.upload', {
  services: {
    UploadConnectUseCaseService: UploadConnectUseCaseServiceImplement,
    WatchWorkoutListDownloadUseCaseService: WatchWorkoutListDownloadUseCaseServiceImplement,
    WatchWorkoutListUploadUseCaseService: WatchWorkoutListUploadUseCaseServiceImplement,
    WatchActivityDownloadUseCaseService: WatchActivityDownloadUseCaseServiceImplement,
    WatchActivityUploadUseCaseService: WatchActivityUploadUseCaseServiceImplement,
    WatchWellnessUploadUseCaseService: WatchWellnessUploadUseCaseServiceImplement,
  },
})
