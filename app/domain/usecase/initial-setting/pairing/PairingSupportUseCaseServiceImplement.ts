/*
 * Turns a failed pairing into a dialog and ties its buttons to the place where the user can go on.
 * notifyError takes the reason apart, finds the words for it and lets the category of the code
 * choose between a plain message, one with an extra button and one that offers a retry. Beside
 * that it helps with the number some watches show, by an announcement on iPhones and a window on
 * other phones. It keeps no state: the outcome hangs on the phone, the watch's name and the
 * current route.
 */
import { openBrowser } from '@/base/browser'
import { ServerSettings } from '@/base/ServerSettings'
import { isPhone } from '@/base/shell'
import { translate } from '@/base/translation'
import { modelNamed } from '@/domain/entity/device/models'
import { DeviceComponentServiceError } from '@/domain/entity/error/DeviceComponentServiceError'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { DialogPattern } from '@/domain/entity/error/ErrorDialogPattern'
import { failureOf } from '@/domain/entity/error/failureOf'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { Analytics } from '@/domain/usecase/analytics/Analytics'
import {
  MessageParam,
  OptionButton,
  type ModalDialogServiceImplement,
} from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import { pairingDevice } from '@/filter/textFilters'
import { dialogOfInitializeError } from './dialogOfInitializeError'
import { PairingErrorIdUtil, PairingErroCategory, SupportCategory } from './PairingErrorIdUtil'

declare module '@/base/registry' {
  interface Services {
    PairingSupportUseCaseService: PairingSupportUseCaseServiceImplement
  }
}

type Name = string | null | undefined
type Code = number | null | undefined

/** Says why a watch could not be paired, and leads on from there. */
export class PairingSupportUseCaseServiceImplement {
  /**
   * In the order of the constructor's parameters; a change to one list needs the same change in
   * the other.
   */
  static readonly inject = [
    'modalDialogService',
    'viewHistoryUseCaseService',
    'deviceManager',
    'ApplicationSettingCallService',
    'googleAnalyticsUseCaseService',
  ] as const

  constructor(
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    private readonly watch: DeviceManagerImplement,
    private readonly settings: { getUserId(): string },
    private readonly analytics: Analytics,
  ) {}

  /** The name is what the watch calls itself. */
  notifyError(reason: unknown, name: Name): void {
    // When failureOf finds nothing, all three are undefined and the words are those that
    // dialogOfInitializeError has for no code.
    const { code, dialog, error } = failureOf(reason) ?? {}
    const isOfWatch = error instanceof DeviceComponentServiceError
    // The function is taken off its object and called bare, so getDeviceComponentErrorMessage
    // can't rely on this.
    const ofCode = isOfWatch ? PairingErrorIdUtil.getDeviceComponentErrorMessage : dialogOfInitializeError
    // A dialog that the failure brings along goes before the one found by its code.
    const pattern = dialog ?? ofCode(code)
    // Decided by the code alone, even where the failure brought its own dialog.
    switch (PairingErrorIdUtil.getErrorCategoey(code)) {
      case PairingErroCategory.SUPPORT:
        return this.handleSupportError(code, pattern, name)
      case PairingErroCategory.RETRY:
        return this.handleRetryError(code, pattern, name)
      default:
        return this.handleNormalError(code, pattern)
    }
  }

  handleNormalError(code: Code, pattern: DialogPattern): void {
    const close = () => this.transitionToPairingSelectModel()
    this.dialogs.errorDialogOpen(pattern, close, code, DisplayCode.PAIRING_SELECT_DEVICE)
  }

  /**
   * Closing leads to the choice of the model, as with a plain message; the extra button leads to
   * the advice that fits the code. The watch's name is handed over for use in the text.
   */
  handleSupportError(code: Code, pattern: DialogPattern, name: Name): void {
    this.dialogs.errorDialogOpen(
      pattern,
      () => this.transitionToPairingSelectModel(),
      code,
      DisplayCode.PAIRING_SELECT_DEVICE,
      null,
      this.makeOptionButton(PairingErrorIdUtil.convertErroCodeToSupportCategory(code)),
      new MessageParam({ deviceName: pairingDevice(name) }, null),
    )
  }

  /** Only the RK series shows a number that has to be typed. */
  handleRetryError(code: Code, pattern: DialogPattern, name: Name): void {
    // A retry is of use where a number may have been mistyped. For 'T-60 SIM 000303', or without a
    // name, the same words appear in a plain message.
    if (!this.isRKSeries(name)) return this.handleNormalError(code, pattern)
    const retry = () => this.reloadPairingSelectDevice()
    this.dialogs.errorRetryDialogOpen(pattern, retry, code, DisplayCode.PAIRING_SELECT_DEVICE)
  }

  /**
   * Every category but NOT_PAIRING_MODE gets the solution button, so a new category ends up with
   * the guidance on unpairing unless it is handled here.
   */
  makeOptionButton(category: SupportCategory): OptionButton {
    if (category === SupportCategory.NOT_PAIRING_MODE) {
      return new OptionButton('BTN_GUIDANCE', () => this.showProcedureAgain(true), true)
    }
    return new OptionButton('BTN_SOLUTION', () => {
      this.showUnpairGuidance()
      this.reloadPairingSelectDevice()
      // Sent even if the search was no longer current and nothing was reloaded.
      this.analytics.sendEvent({
        eventCategory: 'Pairing',
        eventAction: 'CheckedUnpairGuidance',
        eventLabel: this.settings.getUserId(),
      })
    })
  }

  openSupportLink(): void {
    this.history.push('/pairing-support')
  }

  /** Some Android phones ask for a number behind the app, where nobody looks for it. */
  openSupportWindow(name: Name): void {
    // iPhones are served by announceIosUserInputPinCode instead. A missing name counts as not RK,
    // so nothing opens.
    if (isPhone('iOS') || !this.isRKSeries(name)) return
    this.dialogs.modalIframeWindowOpen(translate('HTML_SUPPORT_WINDOW_ANDROID'), null)
  }

  closeSupportWindow(): void {
    this.dialogs.modalIframeWindowClose()
  }

  /** iPhones are about to ask for the number that a watch of the RK series shows. Ends when the user has read it. */
  async announceIosUserInputPinCode(name: Name): Promise<void> {
    if (!isPhone('iOS') || !this.isRKSeries(name)) return
    const markup = `<h2>${translate('STR_PAIRING-SUPPORT-006')}</h2><img src="resource/img/drawing/pin.svg" alt="">`
    // The dialog's callback resolves the promise, so a caller that awaits it goes no further while
    // the announcement is open.
    await new Promise<void>((resolve) =>
      this.dialogs.customContentDialogOpen(markup, 'announce-input-pincode', resolve),
    )
  }

  /** How the phone forgets a watch: it may hold one that has forgotten the phone. */
  showUnpairGuidance(): void {
    // The second half of the address is a translation and can differ from language to language.
    openBrowser(ServerSettings.Portal.PUBLIC + translate('URL_UNPAIR_GUIDANCE'), '_external_browser')
  }

  /** In short for somebody who has only missed the last step. */
  showProcedureAgain(isShort: boolean): void {
    // Goes back to the procedure already in the history instead of opening another. The parameter
    // is passed for the short form and left out for the whole one.
    this.history.popToRoute('/pairing-procedure', null, isShort ? ['needShortcut=true'] : [])
  }

  /** They all begin to look for a phone in the same way. */
  isSelectedFY17Model(): boolean {
    // False as well when no model is found for the chosen name.
    return modelNamed(this.watch.getPairingSelectModel())?.pairing === 'menuThenHold'
  }

  isRKSeries(name: Name): boolean {
    // Looks for capital RK anywhere in the name: 'RK 123' matches, 'T-60 SIM 000303' doesn't, and
    // null or undefined gives false.
    return name?.includes('RK') ?? false
  }

  private transitionToPairingSelectModel(): void {
    // Takes the place of the current route, so the failed search isn't left beneath the choice of
    // the model.
    this.history.replace('/pairing-select-Model', 'popAnimation')
  }

  private reloadPairingSelectDevice(): void {
    // By the time a button is pressed another screen may be current, and that one must not be
    // restarted.
    if (this.history.currentRouteName() === '/pairing-select-device') this.history.reload()
  }
}
