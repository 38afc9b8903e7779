/*
 * Asks a signed-in user for height and weight, and for sex and birth date where the settings lack
 * them. Construction reads the present values from the web; OK checks the fields, saves what has
 * changed and lets the app locate its next screen. Reading, saving and logging out all pass
 * through `work`, which holds `inProcess` and turns failures into a dialog. Edits go to the output
 * fields, which are compared with the originals on saving.
 */
import type { SexId, UnitSystem } from '@/domain/entity/constant/settings'
import { needsLogin } from '@/domain/entity/error/dialogOf'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import { failureOf } from '@/domain/entity/error/failureOf'
import type { InitialLocateUseCaseService } from '@/domain/usecase/launch/InitialLocateUseCaseService'
import type { LoginSharedService } from '@/domain/usecase/login/LoginSharedService'
import { weightOfToday } from '@/domain/usecase/login/weightOfToday'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { ServiceSetting } from '@/domain/usecase/settings/ServiceSetting'
import type { SettingBodyHeightUseCaseService } from '@/domain/usecase/settings/SettingBodyHeightUseCaseService'
import type { SettingBodyWeightUseCaseService } from '@/domain/usecase/settings/SettingBodyWeightUseCaseService'
import { askBirthDate } from '@/domain/usecase/shared/dialog/askBirthDate'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import { problemOfBirthDate } from '@/ui/initial-setting/problemOfBirthDate'
import { problemOfSex } from '@/ui/initial-setting/problemOfSex'

/** Asks somebody who is signed in for what this phone lacks. Centimetres and kilograms, whatever the rows show. */
export class HeightAndWeightInputController {
  static readonly inject = [
    'settingBodyHeightUseCaseService',
    'settingBodyWeightUseCaseService',
    'ApplicationSettingCallService',
    'modalDialogService',
    'initialLocateUseCaseService',
    'loginSharedService',
  ] as const

  readonly unitSystem: UnitSystem
  /** What the rows show at first. */
  heightInput: number | null = null
  weightInput: number | null = null
  /** Messages of the two rows. */
  heightValidateResult: string | null = null
  weightValidateResult: string | null = null
  inProcess = false
  /** Whoever broke off their sign-up, or comes from the sibling service, may not have told them. */
  readonly asksSex: boolean
  readonly asksBirthDate: boolean
  /** What they tell of it. */
  readonly profile = ServiceSetting.createEmpty()
  isAskingBirthDate = false
  /** From the first try on, the screen marks what is missing. */
  isSubmitted = false

  private readonly loginUserId: string
  /**
   * Follows the edits, while the input fields keep the values that the rows started with.
   */
  private heightOutput: number | null = null
  private weightOutput: number | null = null
  /** What the web knows. */
  private originalHeight: number | null = null
  /**
   * Set only by `read`, so after a failed save the values still count as changed and the next OK
   * sends them again.
   */
  private originalWeight: number | null = null

  constructor(
    private readonly bodyHeight: SettingBodyHeightUseCaseService,
    private readonly bodyWeight: SettingBodyWeightUseCaseService,
    private readonly settings: ApplicationSettingCallServiceImplement,
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly initialLocate: InitialLocateUseCaseService,
    private readonly login: LoginSharedService,
  ) {
    this.loginUserId = settings.getUserId()
    this.unitSystem = settings.getUnitSystem()
    // Decided once on construction, so the question doesn't vanish from the screen when it is
    // answered.
    this.asksSex = !settings.getSex()
    this.asksBirthDate = !settings.getDateOfBirth()
    // The birth date check needs the country, since the age rule depends on it.
    Object.assign(this.profile, { countryCode: settings.getCountry(), dateTimeFormat: settings.getDateTimeFormat() })
    // Comes last, because `read` uses the user's id at once.
    void this.work(() => this.read())
  }

  readonly chooseSex = (sex: SexId | undefined) => (this.profile.sex = sex)
  readonly heightChanged = (height: number | null) => (this.heightOutput = height)
  readonly weightChanged = (weight: number | null) => (this.weightOutput = weight)

  readonly enterBirthDate = async () => {
    this.isAskingBirthDate = true
    // A dialog closed without a date keeps the earlier one.
    this.profile.dateOfBirth = (await askBirthDate(this.dialogs, this.profile.dateOfBirth)) ?? this.profile.dateOfBirth
    this.isAskingBirthDate = false
  }

  readonly ok = () => {
    // Also holds off a tap while the first values are still being read, when there is nothing to
    // compare with yet.
    if (this.inProcess) return
    this.isSubmitted = true
    // The first problem wins: sex, birth date, height, weight. The first two count only where they
    // are asked for.
    const problem =
      (this.asksSex ? problemOfSex(this.profile.sex) : null) ??
      (this.asksBirthDate ? problemOfBirthDate(this.profile) : null) ??
      this.heightValidateResult ??
      this.weightValidateResult
    if (problem) return this.dialogs.validationErrorDialogOpen(problem)
    void this.work(async () => {
      // If saving fails, the exception skips the next step and the user stays on this screen.
      await this.save()
      await this.initialLocate.locate()
    })
  }

  private async read(): Promise<void> {
    this.originalHeight = await this.bodyHeight.getBodyHeightFromWeb(this.loginUserId)
    this.heightInput = this.heightOutput = this.originalHeight
    // No weight on the web gives null, just like an empty row.
    this.originalWeight = (await this.bodyWeight.getLatestBodyWeightFromWeb(this.loginUserId))?.bodyWeight ?? null
    this.weightInput = this.weightOutput = this.originalWeight
  }

  private async save(): Promise<void> {
    // The profile goes first; a failure there leaves height and weight unsent.
    if (this.asksSex || this.asksBirthDate) await this.saveProfile()
    // An unchanged value isn't written: a height read as 168.5 and left alone causes no request.
    if (this.heightOutput !== this.originalHeight) {
      await this.bodyHeight.syncBodyHeightToWebToDB(this.loginUserId, this.heightOutput)
    }
    if (this.weightOutput !== this.originalWeight) {
      // The weight is wrapped by `weightOfToday` first, since the service takes more than a bare
      // number.
      await this.bodyWeight.syncBodyWeightToWebToDB(this.loginUserId, weightOfToday(this.weightOutput!))
    }
  }

  private async saveProfile(): Promise<void> {
    // Starts from the stored settings, because the whole set is written back and the empty profile
    // would lack the rest.
    const setting = new ServiceSetting(await this.settings.getApplicationSettings())
    // Fills a gap only: a value that is already stored wins over the answer given here.
    setting.sex ??= this.profile.sex
    setting.dateOfBirth ??= this.profile.dateOfBirth
    await this.settings.setApplicationSettings(setting.settingInfo())
  }

  /**
   * Never rejects because of its steps, so callers may leave the promise unawaited.
   */
  private async work(steps: () => Promise<void>): Promise<void> {
    this.inProcess = true
    try {
      await steps()
    } catch (error) {
      // Not awaited, so `inProcess` falls while the dialog is still open instead of waiting for
      // the user to close it.
      void this.tell(error)
    }
    this.inProcess = false
  }

  /** Nothing else leads from here to a log-in. */
  private async tell(error: unknown): Promise<void> {
    // Awaited, so that the message has been dealt with before a log-out changes the screen.
    await tellOfFailure(this.dialogs, error, DisplayCode.WEIGHT_AND_HEIGHT_INPUT)
    // Other failures end here, and the user can try again with the values still in place.
    if (!needsLogin(failureOf(error)?.code)) return
    // A failure of the log-out comes back through `work` and is told in the same way.
    await this.work(async () => {
      // The session ends and the settings are cleared before the app decides where to go, so that
      // it decides without the old user.
      await this.login.logout()
      await this.settings.clear()
      await this.initialLocate.locate()
    })
  }
}
