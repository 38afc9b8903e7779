import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'
import { FY17_MODELS } from './DeviceModelList'

declare module '@/base/registry' {
  interface Services {
    PairingProcedureUseCaseService: PairingProcedureUseCaseServiceImplement
  }
}

/** Keys of the addresses of help pages. */
type Pages = readonly string[]

const pagesByButton: Pages = [18, 19, 20, 21, 22].map((number) => `STR_PAIRING-0${number}`)
const procedures: readonly (readonly [models: ReadonlySet<string | null>, pages: Pages])[] = [
  [new Set(['RK-750', 'RK-200']), pagesByButton],
  [new Set(['RK-700', 'RK-620', 'RK-600', 'RK-500', 'RK-400', 'RK-220']), ['STR_PAIRING-023']],
  [new Set(['T-27', 'T-20']), ['STR_PAIRING-030']],
  [FY17_MODELS, ['STR_PAIRING-040']],
]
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
    const model = this.manager.getPairingSelectModel()
    const found = procedures.find(([models]) => models.has(model))?.[1]
    this.htmlList = needShortcutFY17 ? shortcutFY17Html : (found ?? this.htmlList)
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
