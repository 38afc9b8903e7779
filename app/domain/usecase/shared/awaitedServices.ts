import type { PFDateTimeFormat } from '@/domain/entity/constant/settings'

/** What dialogs and controls use of services that no module registers yet. Whoever writes one removes its line here. */
declare module '@/base/registry' {
  interface Services {
    ApplicationSettingCallService: { getDateTimeFormat(): PFDateTimeFormat }
    noticeUseCaseService: { getNoticeFlagChecked(): unknown }
    firmwareUpdateService: { readonly updateNoticeFlag: boolean; getFirmwareUpdateFlagChecked(): void }
  }
}
