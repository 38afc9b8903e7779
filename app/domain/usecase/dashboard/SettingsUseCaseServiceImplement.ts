/*
 * Opens the pages that lie outside the app: news, questions and help. The news opens directly, the
 * question page only through a dialog, and help first waits to learn which watch is paired. The
 * question and help addresses come from translated texts, so they can differ by language.
 */
import { openBrowser } from '@/base/browser'
import { ServerSettings } from '@/base/ServerSettings'
import { translate } from '@/base/translation'
import { LanguageCode } from '@/domain/entity/constant/settings'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { NoticeUseCaseServiceImplement } from '@/domain/usecase/news/NoticeUseCaseServiceImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { promised } from '@/gateway/ask'

declare module '@/base/registry' {
  interface Services {
    settingsUseCaseService: SettingsUseCaseServiceImplement
  }
}

/** Where the main menu leads outside the app. */
export class SettingsUseCaseServiceImplement {
  static readonly inject = [
    'ApplicationSettingCallService',
    'noticeUseCaseService',
    'deviceManager',
    'modalDialogService',
  ] as const

  constructor(
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getLanguage'>,
    private readonly notices: Pick<NoticeUseCaseServiceImplement, 'noticeFlag' | 'setNoticeFlagChecked'>,
    private readonly deviceManager: Pick<DeviceManagerImplement, 'getPairingInformation'>,
    private readonly dialogs: Pick<ModalDialogServiceImplement, 'questionDialogOpen'>,
  ) {}

  isJapanese(): boolean {
    return this.settings.getLanguage() === LanguageCode.JA
  }

  /** Whether there is news that the user hasn't seen. */
  noticeFlag(): boolean {
    return this.notices.noticeFlag
  }

  openNotice(): void {
    // The flag changes on the tap, whether or not the page then loads.
    this.notices.setNoticeFlagChecked(false)
    openBrowser(ServerSettings.Portal.NEWS, '_system')
  }

  /** The question page belongs to another company. `completeAction` runs after either answer. */
  openQuestion(completeAction: () => void): void {
    // The dialog gets two callbacks: `completeAction` itself and this one, which opens the page
    // first. Because this one calls `completeAction` too, the caller needn't know which answer was
    // given.
    const open = (): void => {
      openBrowser(outsidePage('URL_QUESTION-000'), '_system')
      completeAction()
    }
    const messages = ['GMSG_QUESTION_DETAIL', 'GMSG_QUESTION_CONFIRM']
    this.dialogs.questionDialogOpen('GMSG_GO_OUT_SITE', messages, completeAction, open, outsidePage('URL_QUESTION-001'))
  }

  async openDeviceBasedHelp(): Promise<void> {
    const parameter = await this.getHelpUrlParameter()
    // The domain is put in front here, while `outsidePage` hands it to the translation as a value.
    openBrowser(ServerSettings.Portal.DOMAIN + translate('URL_HELP-000') + parameter, '_external_browser')
  }

  /** Names the paired watch, if there is one. */
  async getHelpUrlParameter(): Promise<string> {
    // A failed query counts as no watch, so help still opens, only without a model.
    const watch = await promised(this.deviceManager)
      .getPairingInformation()
      .catch(() => null)
    const model = watch?.getDeviceName()
    // A device named AB-C10 gives `&model=abc10`; a missing or empty name gives an empty text. The
    // leading `&` means that the address before it must already have a query.
    return model ? `&model=${model.replaceAll('-', '').toLowerCase()}` : ''
  }
}

const outsidePage = (key: string): string => translate(key, { portal: ServerSettings.Portal.DOMAIN })
