/*
 * Loads the user's profile into a form and stores it again. The constructor has settings and
 * height read into a new ServiceSetting, the choosers change just that copy, and complete sends it
 * and leaves the screen. Loading and saving both go through the base class's whileBusy, so neither
 * starts while the other runs, the back key rests meanwhile, and a failure is told and ends the
 * visit.
 */
import type { CountryCode, SexId, UnitSystem } from '@/domain/entity/constant/settings'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { ServiceSetting } from '@/domain/usecase/settings/ServiceSetting'
import type { SettingBodyHeightUseCaseService } from '@/domain/usecase/settings/SettingBodyHeightUseCaseService'
import { askBirthDate } from '@/domain/usecase/shared/dialog/askBirthDate'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import { SettingFormController } from './SettingFormController'

/** Who the user is, as far as their zones, calories and laws depend on it. */
export class ProfileSettingController extends SettingFormController {
  static readonly inject = [
    'ApplicationSettingCallService',
    'modalDialogService',
    'viewHistoryUseCaseService',
    'backKeyService',
    'settingBodyHeightUseCaseService',
  ] as const

  /** What the height's row begins with; it stays empty where the web knows none. */
  heightInput: number | null = null
  heightValidateResult: string | null = null

  constructor(
    settings: ApplicationSettingCallServiceImplement,
    dialogs: ModalDialogServiceImplement,
    history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
    private readonly bodyHeight: SettingBodyHeightUseCaseService,
  ) {
    super(settings, dialogs, history, backKey, DisplayCode.PROFILE_SETTING)
    // Has to follow super, which stores the settings and the history that the loading uses.
    void this.getStatus()
  }

  getUnitSystem(): UnitSystem {
    return this.settings.getUnitSystem()
  }

  readonly chooseSex = (sex: SexId) => (this.serviceSetting.sex = sex)
  readonly chooseCountry = (country: CountryCode) => (this.serviceSetting.countryCode = country)
  /**
   * Null, for no height, is kept as undefined; 171 is kept as 171.
   */
  readonly heightChanged = (height: number | null) => (this.serviceSetting.height = height ?? undefined)

  async openDateOfBirthPicker(): Promise<void> {
    this.isShowDialog = true
    const date = await askBirthDate(this.dialogs, this.serviceSetting.dateOfBirth)
    this.isShowDialog = false
    // Without a date from the dialog the old one stays.
    if (date) this.serviceSetting.dateOfBirth = date
  }

  async complete(): Promise<void> {
    if (this.heightValidateResult) {
      this.isShowDialog = true
      // Nothing is sent. The form keeps its edits, and the back key rests until this dialog is
      // closed.
      return this.dialogs.validationErrorDialogOpen(this.heightValidateResult, () => (this.isShowDialog = false))
    }
    await this.whileBusy(async () => {
      // The settings go first: when they are refused, the height isn't sent either.
      await this.settings.setApplicationSettings(this.serviceSetting.settingInfo())
      await this.bodyHeight.syncBodyHeightToWebToDB(this.settings.getUserId(), this.serviceSetting.height!)
      this.leave()
    })
  }

  private getStatus(): Promise<void> {
    return this.whileBusy(async () => {
      // Filled in a local variable and assigned last, so a failure on the way leaves the form's
      // empty setting and not a half-filled one.
      const setting = new ServiceSetting(await this.settings.getApplicationSettings())
      this.heightInput = await this.bodyHeight.syncBodyHeightFromWebToDB(this.settings.getUserId())
      setting.height = this.heightInput ?? undefined
      setting.fillWithDafault(setting.countryCode!)
      this.serviceSetting = setting
    })
  }
}
