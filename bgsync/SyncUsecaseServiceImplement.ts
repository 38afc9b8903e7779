import { sendResult } from './resultChannel'

declare module '@/base/registry' {
  interface Services {
    syncUsecaseService: SyncUsecaseServiceImplement
  }
}

/** The background page as the shell sees it: takes its commands and sends it messages. */
export class SyncUsecaseServiceImplement {
  constructor() {
    this.sendMessage('ready')
  }

  private sendMessage(type: string, payload?: unknown): void {
    sendResult(type, JSON.stringify(payload))
  }
}
