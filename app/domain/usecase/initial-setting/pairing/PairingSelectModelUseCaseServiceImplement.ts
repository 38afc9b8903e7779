/*
 * Offers the watch models that suit the app's language and hands the chosen one on to the next
 * screens. init clears the last choice in the device manager, and description stores the new one
 * there before it opens the procedure, so the choice is shared through the manager and not held
 * here. Where back leads depends on how pairing was entered.
 */
import type { LanguageCode } from '@/base/LocaleUtility'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import {
  Transition,
  type PairingSharedServiceImplement,
} from '@/domain/usecase/shared/connection/PairingSharedServiceImplement'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import type { BackgroundSyncUseCaseServiceImplement } from '@/domain/usecase/sync/BackgroundSyncUseCaseServiceImplement'
import { DeviceModelList, type OfferedModel } from './DeviceModelList'

declare module '@/base/registry' {
  interface Services {
    PairingSelectModelUseCaseService: PairingSelectModelUseCaseServiceImplement
  }
}

/** Which watch the user has: how to prepare it depends on the model. */
export class PairingSelectModelUseCaseServiceImplement {
  static readonly inject = [
    'deviceManager',
    'viewHistoryUseCaseService',
    'ApplicationSettingCallService',
    'PairingSharedService',
    'backgroundSyncUseCaseService',
  ] as const

  constructor(
    private readonly manager: DeviceManagerImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    private readonly settings: { getLanguage(): LanguageCode },
    private readonly shared: PairingSharedServiceImplement,
    private readonly sync: BackgroundSyncUseCaseServiceImplement,
  ) {}

  /** Nothing else may talk to a watch from now on. */
  init(): void {
    this.sync.setBackgroundSyncPermissionNGState(() => {})
    // A name left from an earlier visit would still count as chosen for whatever asks the device
    // manager.
    this.manager.setPairingSelectModel(null)
  }

  getModelList(): readonly OfferedModel[] {
    // The language is asked for anew, so a change of it shows in the next list.
    return DeviceModelList.filter(({ languages }) => languages.includes(this.settings.getLanguage()))
  }

  back(): void {
    const isFromLaunch = this.shared.getTransitionParameter() === Transition.TRANS_LAUNCH
    this.history.replaceRootRoute(isFromLaunch ? '/pairing' : '/watch')
  }

  description(item: string): void {
    // Stored before the push, because the procedure picks its pages by this name.
    this.manager.setPairingSelectModel(item)
    this.history.push('/pairing-procedure')
  }
}
