/*
 * Sends the user on from the first question about pairing: the guidance becomes the new root of
 * the history, while the choice of the model is laid on top of the current screen.
 */
import type { ViewHistoryUseCaseServiceImplement } from '@/domain/usecase/shared/navigation/ViewHistoryUseCaseServiceImplement'

declare module '@/base/registry' {
  interface Services {
    PairingUseCaseService: PairingUseCaseServiceImplement
  }
}

/** A new user pairs a watch now or later. */
export class PairingUseCaseServiceImplement {
  static readonly inject = ['viewHistoryUseCaseService'] as const

  constructor(private readonly history: ViewHistoryUseCaseServiceImplement) {}

  locate(view: 'pairing-select-Model' | 'guidance'): void {
    if (view === 'guidance') this.history.replaceRootRoute('/guidance', 'pushAnimation')
    else this.history.push('/pairing-select-Model')
  }
}
