import { modelNamed, type WatchModel } from '@/domain/entity/device/models'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'

declare module '@/base/registry' {
  interface Services {
    PairingProcedureUseCaseService: PairingProcedureUseCaseServiceImplement
  }
}

/** Keys of the addresses of help pages. */
type Pages = readonly string[]

const procedures: Readonly<Record<NonNullable<WatchModel['pairing']>, Pages>> = {
  settings: [18, 19, 20, 21, 22].map((number) => `STR_PAIRING-0${number}`),
  hold: ['STR_PAIRING-023'],
  menu: ['STR_PAIRING-030'],
  menuThenHold: ['STR_PAIRING-040'],
}
/** For somebody who has read the whole procedure before. */
const shortcutFY17Html: Pages = ['STR_PAIRING-041']

/** How the chosen watch is made to look for a phone, page by page. */
export class PairingProcedureUseCaseServiceImplement {
  static readonly inject = ['deviceManager', 'viewHistoryUseCaseService'] as const

  private htmlList: Pages = []
  /** Counted from 0. */
  private page = 0

  constructor(
    private readonly manager: DeviceManagerImplement,
    private readonly history: ViewHistoryUseCaseServiceImplement,
  ) {}

  /** Begins anew. Without a chosen model the pages are those of the last time. */
  init(needShortcutFY17: boolean): void {
    this.page = 0
    const way = modelNamed(this.model)?.pairing
    this.htmlList = needShortcutFY17 ? shortcutFY17Html : way ? procedures[way] : this.htmlList
  }

  /** The name of the chosen one. */
  get model(): string | null {
    return this.manager.getPairingSelectModel()
  }

  /** The key of the address of the page that is shown. */
  get html(): string | undefined {
    return this.htmlList[this.page]
  }

  get isLastPage(): boolean {
    return this.page >= this.htmlList.length - 1
  }

  /** To the next page, and behind the last one to the search. */
  goOn(): void {
    if (this.isLastPage) this.history.push('/pairing-select-device')
    else this.page++
  }

  /** To the choice of the model, from every page. */
  back(): void {
    this.history.pop()
  }
}
