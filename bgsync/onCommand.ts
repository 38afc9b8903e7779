import { listen } from '@/base/events'
import type { Command } from '@/domain/entity/backgroundSync/messages'

/** The shell speaks through the page's own window, or from nowhere; other pages must not give orders. */
export function onCommand(act: (command: Command) => void): void {
  const page = window
  listen<MessageEvent>(page, 'message', ({ data, origin, source }) => {
    const isFromShell = origin === '' || source === page
    if (isFromShell && typeof data === 'object' && data !== null) act(data as Command)
  })
}
