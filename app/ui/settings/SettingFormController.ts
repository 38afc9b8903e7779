import type { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { ServiceSetting } from '@/domain/usecase/settings/ServiceSetting'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'

/** A screen on which somebody edits a copy of their settings, and sends all of it or nothing. */
export abstract class SettingFormController {
  serviceSetting = ServiceSetting.createEmpty()
  showIndicator = false
  isShowDialog = false

  constructor(
    protected readonly settings: ApplicationSettingCallServiceImplement,
    protected readonly dialogs: ModalDialogServiceImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
    backKey: BackKeyService,
    private readonly displayCode: DisplayCode,
  ) {
    backKey.updateBackKeyDownAction(
      () => this.back(),
      () => !this.showIndicator && !this.isShowDialog,
    )
  }

  back(): void {
    this.leave()
  }

  protected leave(): void {
    this.history.pop()
  }

  /** What fails here ends the visit. A second tap may come before the form is covered. */
  protected async whileBusy(act: () => Promise<void>): Promise<void> {
    if (this.showIndicator || !this.history.isHere()) return
    this.showIndicator = true
    try {
      await act()
      this.showIndicator = false
    } catch (error) {
      // Whoever hasn't waited for the web hears no more of it.
      if (this.history.isHere()) this.fail(error)
    }
  }

  protected fail(error: unknown): void {
    this.showIndicator = false
    this.isShowDialog = true
    void tellOfFailure(this.dialogs, error, this.displayCode).then(() => {
      this.isShowDialog = false
      this.leave()
    })
  }
}
