import { dialogOfWriting } from '@/domain/entity/error/dialogOf'
import type { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { tellOfFailure } from '@/domain/usecase/shared/dialog/tellOfFailure'
import type { BackKeyService } from '@/domain/usecase/shared/navigation/BackKeyService'

interface List {
  readonly leave: () => void
  /** The key of what is asked before. */
  readonly question: string
  readonly screen: DisplayCode
  readonly deleteOne: (id: string) => Promise<void>
  /** Some may be gone also after a failure. */
  readonly reload: () => Promise<void>
}

/** A list with a menu, in which rows are ticked to be deleted. The phone's back key goes back step by step. */
export class DeleteMode {
  isOn = false
  isMenuShown = false
  isDeleting = false
  private ticked = new Set<string>()

  constructor(
    private readonly dialogs: ModalDialogServiceImplement,
    backKey: BackKeyService,
    private readonly list: List,
  ) {
    backKey.updateBackKeyDownAction(
      () => {
        if (this.isMenuShown) this.menu()
        else if (this.isOn) this.cancel()
        else list.leave()
      },
      () => !this.isDeleting,
    )
  }

  readonly menu = () => void (this.isMenuShown = !this.isMenuShown)

  get count(): number {
    return this.ticked.size
  }

  isTicked(id: string): boolean {
    return this.ticked.has(id)
  }

  tick(id: string): void {
    if (!this.ticked.delete(id)) this.ticked.add(id)
  }

  readonly start = () => this.set(true)
  readonly cancel = () => this.set(false)
  private set(isOn: boolean): void {
    this.isOn = isOn
    this.ticked.clear()
  }

  readonly ask = () => {
    if (!this.count || this.isDeleting) return
    const { question } = this.list
    this.dialogs.dialogOpen(
      null,
      question,
      () => {},
      'BTN_CANCEL',
      () => void this.delete(),
      'BTN_OK',
    )
  }

  /** One after another. After a failure those that are left stay ticked. */
  private async delete(): Promise<void> {
    const { screen, deleteOne, reload } = this.list
    this.isDeleting = true
    try {
      for (const id of this.ticked) {
        await deleteOne(id)
        this.ticked.delete(id)
      }
      this.isOn = false
    } catch (reason) {
      this.isDeleting = false
      await tellOfFailure(this.dialogs, reason, screen, { otherwise: dialogOfWriting })
    }
    await reload()
    this.isDeleting = false
  }
}
