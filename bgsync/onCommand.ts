import { listen } from '@/base/events'

/** What the shell wants the background page to do. */
export interface Command {
  readonly category: string
  readonly action: string
  readonly args?: { readonly retryCount?: number | null }
}

/** The shell speaks through the page's own window, or from nowhere; other pages must not give orders. */
export function onCommand(act: (command: Command) => void): void {
  const page = window
  listen<MessageEvent>(page, 'message', ({ data, origin, source }) => {
    const isFromShell = origin === '' || source === page
    if (isFromShell && typeof data === 'object' && data !== null) act(data as Command)
  })
}
