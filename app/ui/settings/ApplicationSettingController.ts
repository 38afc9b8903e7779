/*
 * Lets the user choose language, formats and units, and stores them together. The stored settings
 * are fetched on creation, completed with defaults and kept as the form's state, which each choice
 * alters in place. Nothing is sent before complete. The language is the exception in that it
 * changes on the screen at once, so failing to store it or going back has to undo it.
 */
import { defineModule } from '@/base/registry'
import { isPhone } from '@/base/shell'
import { changeLanguage } from '@/base/translation'
import { TimeStyle, type LanguageCode } from '@/domain/entity/constant/settings'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { DashboardNoticeUseCaseServiceImplement } from '@/domain/usecase/dashboard/DashboardNoticeUseCaseServiceImplement'
import dashboard from '@/domain/usecase/dashboard/module'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { ApplicationSettingOptions as Options } from '@/domain/usecase/settings/ApplicationSettingOptions'
import type { ApplicationSettingUseCaseServiceImplement } from '@/domain/usecase/settings/screens/ApplicationSettingUseCaseServiceImplement'
import settingsScreens from '@/domain/usecase/settings/screens/module'
import { ServiceSetting } from '@/domain/usecase/settings/ServiceSetting'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import { SettingFormController } from './SettingFormController'

/** How the app speaks, writes and measures. */
export class ApplicationSettingController extends SettingFormController {
  static readonly feature = defineModule('app.ui.settings.application', { needs: [settingsScreens, dashboard] })
  /**
   * The names stand in the order of the constructor's parameters.
   */
  static readonly inject = [
    'ApplicationSettingCallService',
    'modalDialogService',
    'viewHistoryUseCaseService',
    'backKeyService',
    'applicationSettingUseCaseService',
    'dashboardNoticeUseCaseService',
  ] as const

  /**
   * The literal types kept by "as const" give choose its list of permitted fields, so a new row
   * widens that list by itself.
   */
  readonly rows = [
    { title: 'STR_APP-001', field: 'language', options: Options.LANGUAGE },
    { title: 'STR_APP-002', field: 'weekdayId', options: Options.STARTDAY },
    { title: 'STR_APP-003', field: 'dateTimeFormat', options: Options.DATEFORMAT },
    { title: 'STR_APP-004', field: 'unitSystem', options: Options.UNIT },
    { title: 'STR_APP-005', field: 'temperatureId', options: Options.TEMPERATURE },
    { title: 'STR_APP-006', field: 'pressureId', options: Options.AIRPRESSURE },
    { title: 'STR_APP-007', field: 'timeZone', options: Options.TIMEZONE },
    { title: 'STR_APP-008', field: 'timeStyle', options: Options.TIMEFORMAT },
  ] as const

  constructor(
    settings: ApplicationSettingCallServiceImplement,
    dialogs: ModalDialogServiceImplement,
    history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
    private readonly phone: ApplicationSettingUseCaseServiceImplement,
    private readonly notices: Pick<DashboardNoticeUseCaseServiceImplement, 'loadNotice'>,
  ) {
    super(settings, dialogs, history, backKey, DisplayCode.APPLICATION_SETTING)
    // Must follow super, which receives the settings service that the loading uses.
    void this.getStatus()
  }

  /**
   * The value is unknown to the compiler and is stored as it comes, so the caller has to pass one
   * that belongs to the field's options.
   */
  choose(field: (typeof this.rows)[number]['field'], value: unknown): void {
    Object.assign(this.serviceSetting, { [field]: value })
    // Shows at once what was chosen; only storing makes it last.
    if (field === 'language') void changeLanguage(value as LanguageCode)
  }

  complete(): Promise<void> {
    return this.whileBusy(async () => {
      const sending = this.settings.setApplicationSettings(this.serviceSetting.settingInfo())
      // The error is thrown again after the language is restored. Swallowed here, it would let the
      // code go on to leave the screen as if all had been stored.
      await sending.catch((error) => {
        this.changeLanguageBack()
        throw error
      })
      // The house speaks the user's language, too.
      void this.notices.loadNotice().catch(() => {})
      // Reached only after storing has succeeded. The notices are still loading then; nobody waits
      // for them, and their failure is ignored.
      this.leave()
    })
  }

  /** Whoever has confirmed the settings and leaves before the web has them will have them all the same. */
  override back(): void {
    // While the indicator shows, the chosen language stays, because the settings may be on their
    // way. If storing them fails, complete restores the language itself.
    if (!this.showIndicator) this.changeLanguageBack()
    this.leave()
  }

  /**
   * Anything that isn't iOS counts, also a phone that is neither.
   */
  isAndroid(): boolean {
    return !isPhone('iOS')
  }

  tappedAppNotification(): void {
    this.phone.showAppNotificationSetting()
  }

  /**
   * A stored time style stays, since only null or undefined is replaced. The form receives the
   * settings after all defaults are in, and keeps what it had if fetching fails.
   */
  private getStatus(): Promise<void> {
    return this.whileBusy(async () => {
      const setting = new ServiceSetting(await this.settings.getApplicationSettings())
      // Of all settings this one has a default that no country gives.
      setting.timeStyle ??= TimeStyle.FULL_TENSE
      setting.fillWithDafault(setting.countryCode!)
      this.serviceSetting = setting
    })
  }

  /**
   * Takes the language from the settings service and not from the form, which already holds the
   * new choice.
   */
  private changeLanguageBack(): void {
    void changeLanguage(this.settings.getLanguage())
  }
}
