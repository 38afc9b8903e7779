import { exec } from '@/base/shell'

declare module '@/base/registry' {
  interface Services {
    sharingComponentService: SharingComponentService
  }
}

export interface Shared {
  readonly message?: string
  readonly subject?: string
  /** An address, also one that holds the data itself. */
  readonly image?: string
}

/** What leaves the app by the user's own hand. */
export class SharingComponentService {
  /** The phone's own sheet, on which the user chooses who gets it. It may never answer. */
  share({
    message = null,
    subject = null,
    image = null,
  }: { [Name in keyof Shared]: Shared[Name] | null }): Promise<void> {
    return new Promise((resolve, reject) =>
      exec(() => resolve(), reject, 'ShareSheet', 'share', [message, subject, image]),
    )
  }

  copy(text: string): void {
    exec(
      () => {},
      (failure) => console.log('Nothing was copied', failure),
      'Clipboard',
      'copy',
      [text],
    )
  }
}
