import type { SexId, UnitSystem } from '@/domain/entity/constant/settings'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { InitialLocateUseCaseService } from '@/domain/usecase/launch/InitialLocateUseCaseService'
import { weightOfToday } from '@/domain/usecase/login/weightOfToday'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { ServiceSetting } from '@/domain/usecase/settings/ServiceSetting'
import type { SettingBodyHeightUseCaseService } from '@/domain/usecase/settings/SettingBodyHeightUseCaseService'
import type { SettingBodyWeightUseCaseService } from '@/domain/usecase/settings/SettingBodyWeightUseCaseService'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import { problemOfSex } from '@/ui/initial-setting/problemOfSex'

/** Asks somebody who is signed in for what this phone lacks. Centimetres and kilograms, whatever the rows show. */
export class HeightAndWeightInputController {
  static readonly inject = [
    'settingBodyHeightUseCaseService',
    'settingBodyWeightUseCaseService',
    'ApplicationSettingCallService',
    'modalDialogService',
    'initialLocateUseCaseService',
  ] as const

  readonly unitSystem: UnitSystem
  /** What the rows show at first. */
  heightInput: number | null = null
  weightInput: number | null = null
  /** Messages of the two rows. */
  heightValidateResult: string | null = null
  weightValidateResult: string | null = null
  inProcess = false
  /** Whoever broke off their sign-up hasn't told it. */
  readonly asksSex: boolean
  sex?: SexId
  /** From the first try on, the screen marks what is missing. */
  isSubmitted = false

  private readonly loginUserId: string
  private heightOutput: number | null = null
  private weightOutput: number | null = null
  /** What the web knows. */
  private originalHeight: number | null = null
  private originalWeight: number | null = null

  constructor(
    private readonly bodyHeight: SettingBodyHeightUseCaseService,
    private readonly bodyWeight: SettingBodyWeightUseCaseService,
    private readonly settings: ApplicationSettingCallServiceImplement,
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly initialLocate: InitialLocateUseCaseService,
  ) {
    this.loginUserId = settings.getUserId()
    this.unitSystem = settings.getUnitSystem()
    this.asksSex = !settings.getSex()
    void this.work(() => this.read())
  }

  readonly chooseSex = (sex: SexId | undefined) => (this.sex = sex)
  readonly heightChanged = (height: number | null) => (this.heightOutput = height)
  readonly weightChanged = (weight: number | null) => (this.weightOutput = weight)

  readonly ok = () => {
    if (this.inProcess) return
    this.isSubmitted = true
    const sexProblem = this.asksSex ? problemOfSex(this.sex) : null
    const problem = sexProblem ?? this.heightValidateResult ?? this.weightValidateResult
    if (problem) return this.dialogs.validationErrorDialogOpen(problem)
    void this.work(async () => {
      await this.save()
      await this.initialLocate.locate()
    })
  }

  private async read(): Promise<void> {
    const usual = ServiceSetting.getDefaultSetting(this.settings.getCountry())
    this.originalHeight = await this.bodyHeight.getBodyHeightFromWeb(this.loginUserId)
    this.heightInput = this.heightOutput = this.originalHeight ?? usual.height
    this.originalWeight = (await this.bodyWeight.getLatestBodyWeightFromWeb(this.loginUserId))?.bodyWeight ?? null
    this.weightInput = this.weightOutput = this.originalWeight ?? usual.weight
  }

  private async save(): Promise<void> {
    if (this.asksSex) await this.saveSex()
    if (this.heightOutput !== this.originalHeight) {
      await this.bodyHeight.syncBodyHeightToWebToDB(this.loginUserId, this.heightOutput)
    }
    if (this.weightOutput !== this.originalWeight) {
      await this.bodyWeight.syncBodyWeightToWebToDB(this.loginUserId, weightOfToday(this.weightOutput!))
    }
  }

  private async saveSex(): Promise<void> {
    const setting = new ServiceSetting(await this.settings.getApplicationSettings())
    setting.sex = this.sex
    await this.settings.setApplicationSettings(setting.settingInfo())
  }

  private async work(steps: () => Promise<void>): Promise<void> {
    this.inProcess = true
    try {
      await steps()
    } catch (error) {
      void tellOfFailure(this.dialogs, error, DisplayCode.WEIGHT_AND_HEIGHT_INPUT)
    }
    this.inProcess = false
  }
}
