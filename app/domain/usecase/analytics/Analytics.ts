import type { ErrorParam } from './ErrorParam'

export interface EventFields {
  readonly eventCategory: string
  readonly eventAction: string
  readonly eventLabel?: string
}

declare module '@/base/registry' {
  interface Services {
    googleAnalyticsUseCaseService: Analytics
  }
}

/** Reports how the app is used and what goes wrong. It never fails, and nobody waits for it. */
export interface Analytics {
  sendScreenView(screenName: string): void
  sendException(error: ErrorParam): void
  /** What the phone noted of its Bluetooth link. */
  sendGoogleAnalyticsOfBLEInternalError(): void
  sendPairingSuccess(): void
  sendEvent(fields: EventFields): void
  /** Who the user is and which watch they have is known from now on. */
  setDataStoreComponentInitializeCompleted(): void
}
