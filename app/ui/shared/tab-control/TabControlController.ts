import type { Services } from '@/base/registry'
import type { Scope } from '@/base/Scope'

/** Keeps what the bar and the menu say of firmware and news up to date. */
export class TabControlController {
  static readonly inject = ['noticeUseCaseService', 'firmwareUpdateService'] as const

  constructor(
    notices: Pick<Services['noticeUseCaseService'], 'getNoticeFlagChecked'>,
    private readonly firmware: Pick<
      Services['firmwareUpdateService'],
      'updateNoticeFlag' | 'getFirmwareUpdateFlagChecked'
    >,
    scope: Scope,
  ) {
    scope.on('is-update-firmware', () => firmware.getFirmwareUpdateFlagChecked())
    notices.getNoticeFlagChecked()
    firmware.getFirmwareUpdateFlagChecked()
  }

  get hasNewFirmware(): boolean {
    return this.firmware.updateNoticeFlag
  }
}
