/*
 * Starts the launch use case as soon as it is constructed, without awaiting it.
 */
import type { LaunchUseCaseServiceImplements } from '@/domain/usecase/launch/LaunchUseCaseServiceImplements'

export class LaunchController {
  static readonly inject = ['launchUseCaseService'] as const

  constructor(launch: LaunchUseCaseServiceImplements) {
    void launch.start()
  }
}
