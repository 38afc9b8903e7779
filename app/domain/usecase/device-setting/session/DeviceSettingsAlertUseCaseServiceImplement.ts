/*
 * Shows dialogs about the watch settings and turns each into a promise for the user's answer. The
 * public methods prepare text and buttons, and the private show opens the dialog, counts it and
 * holds the answer back for 300 ms. isShow reads that count, so it stays true through the wait.
 * Limits in a message are written by convertRangeValue according to their unit.
 */
import { delay } from '@/base/timers'
import { translate, translateMarkup, writeDecimal } from '@/base/translation'
import { SettingUnitType, unitText } from '@/domain/entity/deviceSetting/unitText'
import type { DeviceSettingsError } from '@/domain/entity/error/DeviceSettingsError'
import type { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import type { DataClassDtoServiceImplement } from './DataClassDtoServiceImplement'

declare module '@/base/registry' {
  interface Services {
    DeviceSettingsAlertUseCaseService: DeviceSettingsAlertUseCaseServiceImplement
  }
}

/** Until a dialog has gone and the screen may go on. */
const DIALOG_WAIT = 300

/** All messages about the settings of the watch. Each ends when the user has answered it. */
export class DeviceSettingsAlertUseCaseServiceImplement {
  static readonly inject = ['modalDialogService', 'DataClassDtoService'] as const
  /**
   * A count and not a flag, since one message can open during the wait of another.
   */
  private open = 0

  constructor(
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly dto: DataClassDtoServiceImplement,
  ) {}

  /** While one is open, or its caller hasn't gone on yet. */
  isShow(): boolean {
    return this.open > 0
  }

  showAlert(message: string): Promise<void> {
    return this.show((resolve) => this.dialogs.messageDialogOpen(null, message, resolve))
  }

  /** Whether the user agrees. */
  showConfirmAlert(message: string, guidance: string): Promise<boolean> {
    return this.show((resolve) =>
      this.dialogs.dialogOpen(
        null,
        message,
        () => resolve(false),
        'BTN_CANCEL',
        () => resolve(true),
        'BTN_OK',
        null,
        null,
        [guidance],
      ),
    )
  }

  /** Says nothing where there is nothing to say. */
  showErrorAlert(displayCode: DisplayCode, reason: unknown): Promise<void> {
    // The wait of show follows even if tellOfFailure had nothing to say.
    return this.show((resolve) => void tellOfFailure(this.dialogs, reason, displayCode).then(resolve))
  }

  /** Something entered can't be taken as it is. */
  showValidationErrorAlert({ dialog: [message, guidance], validationInfo }: DeviceSettingsError): Promise<void> {
    // An error without validationInfo still gets its dialog, with no setting name and limits of 0.
    const { settingName = null, rangeMin = 0, rangeMax = 0, unitType = SettingUnitType.noUnit } = validationInfo ?? {}
    // maxLength takes the bare number, while the other two limits go through convertRangeValue.
    const text = translateMarkup(message, {
      value: translate(settingName),
      minValue: this.convertRangeValue(rangeMin, unitType),
      maxValue: this.convertRangeValue(rangeMax, unitType),
      maxLength: rangeMax,
    })
    const more = guidance ? [guidance] : []
    return this.show((resolve) => this.dialogs.dialogOpen(null, text, null, null, resolve, 'BTN_OK', null, null, more))
  }

  /** A limit as the setting itself would show it. */
  convertRangeValue(value: number, unitType: SettingUnitType): string {
    const unit = unitText(this.dto, unitType)
    const twoDigits = (number: number) => String(Math.floor(number)).padStart(2, '0')
    switch (unitType) {
      case SettingUnitType.pace:
      case SettingUnitType.mmss_time: {
        const [minutes, seconds] = ['MINUTES', 'SECONDS'].map((word) => translate(`STR_DEVSET_UNIT_${word}`))
        // A value of 330 gives 5 minutes and 30 seconds, one of 65 gives 1 and 05.
        return `${Math.floor(value / 60)}${minutes} ${twoDigits(value % 60)}${seconds}${unit}`
      }
      case SettingUnitType.hhmm_time:
        // Takes seconds: 5400 gives 1 and 30, and so does 5459, as twoDigits cuts off the
        // fraction. No unit is added.
        return `${Math.floor(value / 3600)}${translate('STR_DEVSET_UNIT_COLON')}${twoDigits((value % 3600) / 60)}`
      case SettingUnitType.tempo:
        return String(value)
      default:
        return writeDecimal(value) + unit
    }
  }

  private async show<Result>(open: (resolve: (result: Result) => void) => void): Promise<Result> {
    this.open++
    try {
      const answer = await new Promise<Result>(open)
      // The count is still up here, so isShow() covers the time in which the dialog goes away.
      await delay(DIALOG_WAIT)
      return answer
    } finally {
      // Runs as well when opening throws, which rejects the promise, so that a failed dialog
      // doesn't leave isShow() true for good.
      this.open--
    }
  }
}
