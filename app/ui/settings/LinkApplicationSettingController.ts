/*
 * Backs the settings screen on which other services and the phone's health store are linked and
 * unlinked. The constructor starts three reads that don't wait for each other: the services,
 * whether the health store is supported, and whether it is linked. A tap on the health row goes
 * through a question or straight to the toggle, then to the health use case, and after success the
 * stored state is read again. One private flag is the lock for all of that: while it is false the
 * back key rests and further taps on the row do nothing.
 */
import { isPhone } from '@/base/shell'
import type { HealthPlatformUseCaseImplement } from '@/domain/data/health/HealthPlatformUseCaseImplement'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { LinkedApplication, OtherApplication } from '@/domain/usecase/settings/screens/linkApplications'
import type { LinkApplicationSettingUseCaseServiceImplement } from '@/domain/usecase/settings/screens/LinkApplicationSettingUseCaseServiceImplement'
import settingsScreens from '@/domain/usecase/settings/screens/module'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'

const nothing = (): void => {}

/** The phones' health stores have names and rules of their own. */
const healthTexts = {
  Android: {
    healthName: 'STR_LINK_APPLICATION-016',
    description: 'STR_LINK_APPLICATION-018',
    endMessage: 'STR_LINK_APPLICATION-021',
    confirmMessage: 'EMSG_FITDATA_OVERWRITE_WARNNING_ANDROID',
  },
  iOS: {
    healthName: 'STR_LINK_APPLICATION-017',
    description: 'STR_LINK_APPLICATION-020',
    endMessage: 'STR_LINK_APPLICATION-022',
    confirmMessage: 'EMSG_FITDATA_OVERWRITE_WARNNING_IOS',
  },
}

/** Other services that get the user's data, and the phone's health store. */
export class LinkApplicationSettingController {
  static readonly feature = settingsScreens
  static readonly inject = [
    'linkApplicationSettingUseCaseService',
    'healthPlatformUseCase',
    'modalDialogService',
    'viewHistoryUseCaseService',
    'backKeyService',
  ] as const

  isCooperationEnabled = false
  /** Known a moment after the screen has opened. */
  isHealthAvailable?: boolean
  /** Not while the health store is being linked or unlinked. */
  private isBackKeyEnabled = true
  readonly texts = healthTexts[isPhone('Android') ? 'Android' : 'iOS']

  constructor(
    private readonly services: LinkApplicationSettingUseCaseServiceImplement,
    private readonly health: HealthPlatformUseCaseImplement,
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
  ) {
    this.askForServices()
    // A failed inquiry counts as "not supported", so the field turns false and doesn't stay
    // undefined.
    void health
      .getSupportedStatus()
      .catch(() => false)
      .then((isSupported) => (this.isHealthAvailable = isSupported))
    void this.refreshHealthCooperationSwitch()
    // The condition is a function, so it sees both flags as they are when it is called; either of
    // them can hold the key.
    backKey.updateBackKeyDownAction(this.back, () => !services.getPermissionBackKeyFlag() && this.isBackKeyEnabled)
  }

  get isLoading(): boolean {
    return this.services.loadingFlag
  }

  /** The web couldn't be asked which services are linked. */
  get isNothingKnown(): boolean {
    // One known flag is enough to make this false, as with undefined and true. An empty list makes
    // it true, since every() holds where there are no items.
    return !this.isLoading && this.getLinkApplication1().every(({ linkedFlag }) => linkedFlag === undefined)
  }

  askForServices(): void {
    // Its answer would know nothing yet of a service that is being linked.
    void this.services.initLinkedAppList(() => this.history.isHere()).then(() => this.services.goOnAfterRestart())
  }

  getLinkApplication1(): readonly LinkedApplication[] {
    return this.services.enumerateLinkApplication1()
  }

  getLinkApplication2(): readonly OtherApplication[] {
    return this.services.enumerateLinkApplication2()
  }

  onClickItem(view: string): void {
    this.services.locate(view)
  }

  readonly back = (): void => this.history.pop()

  /** Linking replaces data, so the user is asked first. A second tap starts nothing. */
  healthCooperationCheck(): void {
    if (!this.isBackKeyEnabled) return
    // By the time of the answer the switch may show another state.
    const isWanted = !this.isCooperationEnabled
    const toggle = (): void => void this.toggleHealthCooperationEnabled(isWanted)
    // Unlinking asks nothing. The toggle takes the lock before its first await, so a second tap is
    // stopped here as well.
    if (!isWanted) return toggle()
    const { confirmMessage } = this.texts
    // Locked before the question opens. Cancel frees the key; OK leaves that to the toggle.
    this.isBackKeyEnabled = false
    this.dialogs.dialogOpen(confirmMessage, 'GMSG_FITDATA_EDIT', this.freeBackKey, 'BTN_CANCEL', toggle, 'BTN_OK')
  }

  /**
   * Takes the lock but doesn't free it: linking does so at its end, unlinking when its message is
   * closed, a failure when the error dialog is. A finally here would free the key under an open
   * dialog.
   */
  async toggleHealthCooperationEnabled(isWanted = !this.isCooperationEnabled): Promise<void> {
    this.isBackKeyEnabled = false
    try {
      await (isWanted ? this.beginCooperation() : this.endCooperation())
    } catch (error) {
      this.showHealthErrorDialog(error)
    }
  }

  /** The row shows what is stored, whatever was tapped. */
  async refreshHealthCooperationSwitch(): Promise<void> {
    // When the read fails the switch keeps its last value and the promise still resolves, so
    // linking and unlinking get as far as freeing the key.
    await this.health.isCooperationEnabled().then((isEnabled) => (this.isCooperationEnabled = isEnabled), nothing)
  }

  showHealthErrorDialog(reason: unknown): void {
    void tellOfFailure(this.dialogs, reason, DisplayCode.LINK_APPLICATION).then(this.freeBackKey)
  }

  private async beginCooperation(): Promise<void> {
    const title = 'STR_LINK_APPLICATION-023'
    try {
      // The third function hears of progress: 0 opens the dialog, and a later 40, say, only moves
      // it on.
      await this.health.beginCooperation(true).then(null, null, (percent) => {
        if (percent === 0) this.dialogs.progressDialogOpen(title, null, null, title)
        else this.dialogs.setChangeProgressValue(percent)
      })
    } finally {
      // Closed after a failure too, before the error gets to the toggle and its own dialog.
      this.dialogs.progressDialogClose()
    }
    await this.refreshHealthCooperationSwitch()
    this.freeBackKey()
  }

  private async endCooperation(): Promise<void> {
    await this.health.endCooperation()
    await this.refreshHealthCooperationSwitch()
    this.dialogs.messageDialogOpen(null, this.texts.endMessage, this.freeBackKey)
  }

  /**
   * An arrow function in a field, so it can be handed over as a bare callback and still find its
   * object.
   */
  private readonly freeBackKey = (): void => void (this.isBackKeyEnabled = true)
}
