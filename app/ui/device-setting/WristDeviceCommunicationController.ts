/*
 * Reads one group of settings from the device as soon as it is made, then gives up its own place
 * in the history. The constructor settles type and title, silences the back key and launches the
 * sequence without waiting for it. The outcome of the reading then decides between going on to the
 * group's screen and going back.
 */
import type { Parameters } from '@/base/location'
import { delay } from '@/base/timers'
import { DeviceSettingType } from '@/domain/entity/deviceSetting/DeviceSettingType'
import deviceSetting from '@/domain/usecase/device-setting/module'
import type { DeviceSettingsUseCaseServiceImplement } from '@/domain/usecase/device-setting/session/DeviceSettingsUseCaseServiceImplement'
import { settingsMenuList } from '@/domain/usecase/my-watch/watchMenu'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'

/** Until the screen has come to rest. */
const TRANSITION_TIME = 500

/** Stands behind the dialog while the settings are read, and leads on to them. */
export class WristDeviceCommunicationController {
  static readonly feature = deviceSetting
  static readonly inject = ['DeviceSettingsUseCaseService', 'viewHistoryUseCaseService', 'backKeyService'] as const

  private readonly type: DeviceSettingType
  readonly title: string

  constructor(
    private readonly session: DeviceSettingsUseCaseServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
    { settingType }: Parameters,
  ) {
    this.type = Number(settingType)
    // A type that the menu doesn't list, such as the NaN of a missing parameter, borrows the last
    // entry's title.
    this.title = (this.menuItem ?? settingsMenuList.at(-1)!).title
    // Only the dialog's own button ends the reading.
    backKey.updateBackKeyDownAction(() => {})
    void this.start()
  }

  private get menuItem() {
    return settingsMenuList.find(({ type }) => type === this.type)
  }

  private async start(): Promise<void> {
    await delay(TRANSITION_TIME)
    // If this place was left during the wait, the reading never begins.
    if (!this.history.isHere()) return
    const isRead = await this.session.startDeviceSettings(this.type)
    await delay(TRANSITION_TIME)
    // A successful reading isn't enough: without a menu entry there is no route to build.
    if (isRead && this.menuItem) this.history.push(`/device-settings/${this.menuItem.root}`)
    else this.history.pop()
  }
}
